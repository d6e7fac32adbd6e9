#pragma once
#include "core/app.h"
#include "core/lifetime.h"
#include "platform/files.h"
#include "services/setting_keys.h"
#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <utility>
#include <vector>

class Console;

// What the game remembers on this device. Every change is on the disk before the call returns, and only the change: other
// windows write to the same file. What the disk has no room for is remembered until the game ends.
class Settings {
public:
    Settings(Files& files, const AppInfo& app, Console& console);
    ~Settings();
    void setPlayer(std::int64_t userId) { m_player = userId; } // whose settings are meant from now on
    void reload(); // with what other windows have written since

    // The key's initial number or the fallback counts until something is set. A value of another type is read as 0 or empty.
    int number(const SettingKey& key) const;
    std::string text(const SettingKey& key, std::string fallback = {}) const;
    void set(const SettingKey& key, int value);
    void set(const SettingKey& key, std::string_view value);
    void set(const std::vector<std::pair<SettingKey, std::string>>& values); // all at the same moment
    void remove(const SettingKey& key);
    bool isSaved() const { return m_unsaved.empty(); }
    bool isSaved(const SettingKey& key); // whether the disk has this setting as it is now, whatever becomes of the others
    void saveAgain(); // tries once more to save what the disk has refused, as each change does, too

    // The names of a setting's parts, see SettingKey::part.
    std::vector<std::string> parts(const SettingKey& key) const;
    void removeParts(const SettingKey& key, const std::vector<std::string>& parts);

private:
    using Json = nlohmann::json;
    using Path = std::vector<std::string>;
    struct Change;
    std::optional<Json> load();
    void save(std::vector<Change> changes);
    Result<> write(const Json& data);
    Path path(const SettingKey& key) const;
    const Json* find(const Json& data, const SettingKey& key) const;

    Files& m_files;
    const AppInfo& m_app;
    Lifetime m_lifetime;
    std::int64_t m_player = -1; // nobody has logged in yet
    std::unique_ptr<Json> m_data; // a pointer, so that whoever includes this file compiles without the JSON library
    std::vector<Change> m_unsaved;
};
