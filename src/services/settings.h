#pragma once
#include "core/app.h"
#include "core/lifetime.h"
#include "platform/files.h"
#include "services/setting_keys.h"
#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

class Console;

// What the game remembers on this device. Every change is on the disk before the call returns.
class Settings {
public:
    Settings(Files& files, const AppInfo& app, Console& console);
    ~Settings();
    void setPlayer(std::int64_t userId) { m_player = userId; } // whose settings are meant from now on

    int number(const SettingKey& key, int fallback = 0) const;
    std::string text(const SettingKey& key, std::string fallback = {}) const;
    void set(const SettingKey& key, int value);
    void set(const SettingKey& key, std::string_view value);
    void remove(const SettingKey& key);

    std::vector<std::string> parts(const SettingKey& key) const;
    void removeParts(const SettingKey& key, const std::vector<std::string>& parts);

private:
    using Json = nlohmann::json;
    void load();
    std::string document() const;
    bool save();
    void store(const SettingKey& key, const Json& value);
    std::vector<std::string> path(const SettingKey& key) const;
    const Json* find(const std::vector<std::string>& path) const;

    Files& m_files;
    const AppInfo& m_app;
    Lifetime m_lifetime;
    std::int64_t m_player = -1;
    std::unique_ptr<Json> m_data; // apart, so that screens do without the JSON library
    bool m_isBlocked = false; // an unreadable file is still in the way
};
