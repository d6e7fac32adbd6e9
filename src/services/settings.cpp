#include "services/settings.h"
#include "core/console.h"
#include "core/log.h"
#include <nlohmann/json.hpp>

// The file: two bytes with the length, the higher one first, then a JSON document. Below its member "data" stand the
// settings by name, each an object whose "data" is the value. Those of an edition stand together under "^" and its
// name, those of a player under "+" and his id, inside the edition's if they are meant for both.
namespace {
constexpr std::string_view FILE_NAME = "Data/data.txt";
constexpr const char* DATA = "data";
constexpr std::size_t MOST = 0xFFFF; // bytes of the document

const Logger& log()
{
    static const Logger logger("Settings");
    return logger;
}
}

Settings::Settings(Files& files, const AppInfo& app, Console& console)
    : m_files(files)
    , m_app(app)
    , m_data(std::make_unique<Json>())
{
    load();
    console.add("clearCache", "Clear all saved cached variables, to start anew", m_lifetime, [this]() -> std::string {
        *m_data = Json::object();
        return save() ? "All settings are cleared." : "The settings could not be saved.";
    });
}

Settings::~Settings() = default;

void Settings::load()
{
    *m_data = Json::object();
    const auto bytes = m_files.read(Place::Storage, FILE_NAME);
    if (!bytes && !m_files.exists(Place::Storage, FILE_NAME))
        return;
    if (bytes && bytes->size() >= 2) {
        const auto length = std::size_t(static_cast<unsigned char>((*bytes)[0])) << 8 | static_cast<unsigned char>((*bytes)[1]);
        const auto document = Json::parse(bytes->substr(2, length), nullptr, false);
        if (document.is_object() && length + 2 <= bytes->size()) {
            *m_data = document.value(DATA, Json::object());
            if (m_data->is_object())
                return;
            *m_data = Json::object();
        }
    }
    const auto aside = std::string(FILE_NAME) + ".unreadable";
    m_isBlocked = !m_files.move(Place::Storage, FILE_NAME, aside);
    log().error("cannot read the settings; the file is now {name}", {{"name", m_isBlocked ? FILE_NAME : aside}});
}

std::string Settings::document() const
{
    return Json{{DATA, *m_data}}.dump(-1, ' ', false, Json::error_handler_t::replace);
}

bool Settings::save()
{
    const auto text = document();
    const auto length = text.size();
    const std::string head{static_cast<char>(length >> 8), static_cast<char>(length)};
    const bool isSaved = !m_isBlocked && length <= MOST && m_files.write(Place::Storage, FILE_NAME, head + text);
    if (!isSaved)
        log().error("cannot save the settings ({length} bytes)", {{"length", length}});
    return isSaved;
}

std::vector<std::string> Settings::path(const SettingKey& key) const
{
    std::vector<std::string> path;
    if (key.scope == SettingScope::Edition || key.scope == SettingScope::EditionAndPlayer)
        path.push_back("^" + m_app.edition);
    if (key.scope == SettingScope::Player || key.scope == SettingScope::EditionAndPlayer)
        path.push_back("+" + std::to_string(m_player));
    path.push_back(key.name);
    path.push_back(DATA);
    if (!key.part.empty()) {
        path.push_back(key.part);
        path.push_back(DATA);
    }
    return path;
}

const Settings::Json* Settings::find(const std::vector<std::string>& path) const
{
    const auto* node = m_data.get();
    for (const auto& name : path) {
        const auto next = node->find(name);
        if (next == node->end())
            return nullptr;
        node = &*next;
    }
    return node;
}

int Settings::number(const SettingKey& key, int fallback) const
{
    const auto* value = find(path(key));
    return value ? (value->is_number_integer() ? value->get<int>() : 0) : fallback;
}

std::string Settings::text(const SettingKey& key, std::string fallback) const
{
    const auto* value = find(path(key));
    return value ? (value->is_string() ? value->get<std::string>() : "") : fallback;
}

void Settings::set(const SettingKey& key, int value)
{
    store(key, value);
}

void Settings::set(const SettingKey& key, std::string_view value)
{
    store(key, value);
}

void Settings::store(const SettingKey& key, const Json& value)
{
    auto* node = m_data.get();
    for (const auto& name : path(key)) {
        if (!node->is_object())
            *node = Json::object();
        node = &(*node)[name];
    }
    if (*node == value)
        return;
    auto old = std::exchange(*node, value);
    if (!save() && document().size() > MOST)
        *node = std::move(old); // else nothing could be saved any more
}

void Settings::remove(const SettingKey& key)
{
    auto path = this->path(key);
    path.pop_back();
    const auto name = path.back();
    path.pop_back();
    if (auto* parent = const_cast<Json*>(find(path)); parent && parent->is_object() && parent->erase(name) > 0)
        save();
}

std::vector<std::string> Settings::parts(const SettingKey& key) const
{
    std::vector<std::string> names;
    if (const auto* parts = find(path(key)); parts && parts->is_object())
        for (const auto& [name, _] : parts->items())
            names.push_back(name);
    return names;
}

void Settings::removeParts(const SettingKey& key, const std::vector<std::string>& names)
{
    auto* parts = const_cast<Json*>(find(path(key)));
    std::size_t count = 0;
    if (parts && parts->is_object())
        for (const auto& name : names)
            count += parts->erase(name);
    if (count > 0)
        save();
}
