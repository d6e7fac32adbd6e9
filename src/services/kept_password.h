#pragma once
#include "core/app.h"
#include "platform/device.h"
#include "platform/files.h"

class Settings;
struct SettingKey;

// A password for the next start. It is mixed with as many random bytes, which are used once, and the two lie apart: the
// mixture among the settings, the bytes in a file of their own. So neither the settings nor a copy of them tell anything
// about it; who can read all of the player's files can put it together again. A new one takes the old one's place in the
// moment in which the settings are saved.
class KeptPassword {
public:
    KeptPassword(const SettingKey& key, Settings& settings, const AppInfo& app, Device& device, Files& files);
    void set(const std::string& password);
    std::string get() const; // empty: none
    void clear();
    void saveAgain(); // what a full disk has refused

private:
    std::string fileOf(std::string_view mixture) const; // in hexadecimal
    void removeFile(std::string_view mixture);

    const SettingKey& m_key;
    Settings& m_settings;
    Device& m_device;
    Files& m_files;
    const AppInfo& m_app;
    std::string m_unsaved;
};
