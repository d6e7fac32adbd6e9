#pragma once
#include "core/app.h"
#include "platform/device.h"
#include "platform/files.h"

class Settings;
struct SettingKey;

// Passwords for the next start, and texts that contain some, by the keys of settings. Each is mixed with as many random bytes,
// which are used once, and the two lie apart: the mixture among the settings, the bytes in a file of their own. So neither the
// settings nor a copy of them tell anything about the password. Somebody who can read all of the player's files can put the
// password together again. A new password takes the place of the old one in the moment in which the settings are saved.
class KeptPasswords {
public:
    KeptPasswords(Settings& settings, const AppInfo& app, Device& device, Files& files)
        : m_settings(settings)
        , m_app(app)
        , m_device(device)
        , m_files(files)
    {
    }
    bool set(const SettingKey& key, const std::string& password); // empty: removes it; false: the disk is full
    std::string get(const SettingKey& key) const; // empty: none
    void destroy(const SettingKey& key); // before set() removes it, which a full disk may prevent

private:
    std::string fileOf(std::string_view mixture) const; // where the random bytes lie; the mixture is in hexadecimal

    Settings& m_settings;
    const AppInfo& m_app;
    Device& m_device;
    Files& m_files;
};
