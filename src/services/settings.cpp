#include "services/settings.h"
#include "core/console.h"
#include "core/log.h"
#include "services/rest/json_fields.h"
#include <fmt/format.h>
#include <nlohmann/json.hpp>

// The file: two bytes with the length, the higher one first, then a JSON document. Below its member "data" stand the
// settings by name, each an object whose "data" is the value. Those of an edition stand together under "^" and its
// name, those of a player under "+" and his id, inside the edition's if they are meant for both. An example of the document:
// {"data": {"volumeFx": {"data": 80}, "^kvb": {"+17": {"vibration": {"data": 1}}}}}
namespace {
constexpr std::string_view SETTINGS_FILE = "Data/data.txt";
constexpr const char* DATA = "data";
constexpr std::size_t MOST = 0xFFFF; // bytes of the document

const Logger& log()
{
    static const Logger logger("Settings");
    return logger;
}

std::optional<Json> parse(std::string_view bytes)
{
    if (bytes.size() < 2)
        return std::nullopt;
    const auto length = std::size_t(static_cast<unsigned char>(bytes[0])) << 8 | static_cast<unsigned char>(bytes[1]);
    const auto document = Json::parse(bytes.substr(2, length), nullptr, false);
    if (!document.is_object() || length + 2 > bytes.size()) // no object, or cut off
        return std::nullopt;
    auto data = document.value(DATA, Json::object());
    return data.is_object() ? std::optional(std::move(data)) : std::nullopt;
}

std::string textOf(const Json& data)
{
    // In one line. What is no UTF-8 is replaced, since it would otherwise end in an exception.
    return Json{{DATA, data}}.dump(-1, ' ', false, Json::error_handler_t::replace);
}
}

struct Settings::Change {
    Path path;
    Json value; // null: removes what stands at the path

    void applyTo(Json& data) const
    {
        auto* node = &data;
        for (const auto& name : path) {
            const bool isThere = node->is_object() && node->contains(name);
            if (!isThere && value.is_null())
                return;
            if (value.is_null() && &name == &path.back()) {
                node->erase(name);
                return;
            }
            if (!node->is_object())
                *node = Json::object();
            node = &(*node)[name];
        }
        *node = value;
    }
    bool replaces(const Change& old) const // true if the old change was made at this path or below it
    {
        return old.path.size() >= path.size() && std::equal(path.begin(), path.end(), old.path.begin());
    }
};

Settings::Settings(Files& files, const AppInfo& app, Console& console)
    : m_files(files)
    , m_app(app)
    , m_data(std::make_unique<Json>(Json::object()))
{
    reload();
    console.add("clearCache", "Clear all saved cached variables, to start anew", m_lifetime, [this] {
        const auto lock = m_files.lock(Place::Storage);
        *m_data = Json::object();
        m_unsaved.clear();
        const auto saved = write(*m_data);
        return saved ? "All settings are cleared." : "The settings could not be saved: " + saved.error();
    });
}

Settings::~Settings() = default;

void Settings::reload()
{
    // Without the lock, another program might write the first file between read() and exists(): load() would call it unreadable.
    const auto lock = m_files.lock(Place::Storage);
    *m_data = load().value_or(Json::object());
    for (const auto& change : m_unsaved)
        change.applyTo(*m_data);
}

// The settings on the disk. None: an unreadable file is there, and cannot be moved away.
std::optional<Settings::Json> Settings::load()
{
    const std::string name(SETTINGS_FILE);
    const auto bytes = m_files.read(Place::Storage, name);
    if (auto data = bytes ? parse(*bytes) : std::nullopt)
        return data;
    if (!m_files.exists(Place::Storage, name))
        return Json::object();
    auto aside = name + ".unreadable";
    for (int number = 2; m_files.exists(Place::Storage, aside); ++number)
        aside = fmt::format("{}.unreadable-{}", name, number);
    const auto moved = m_files.move(Place::Storage, name, aside);
    log().error("cannot read the settings; the file is now {name}", {{"name", moved ? aside : name}});
    return moved ? std::optional(Json::object()) : std::nullopt;
}

void Settings::save(std::vector<Change> changes)
{
    for (auto& change : changes) {
        std::erase_if(m_unsaved, [&](const Change& old) { return change.replaces(old); });
        m_unsaved.push_back(std::move(change));
    }
    const auto lock = m_files.lock(Place::Storage);
    const auto before = load();
    auto data = before.value_or(Json::object());
    std::vector<Change> tooMuch; // Each change is tried by itself, so that one that is too long keeps no other from the disk.
    for (const auto& change : m_unsaved) {
        auto next = data;
        change.applyTo(next);
        if (textOf(next).size() <= MOST)
            data = std::move(next);
        else
            tooMuch.push_back(change);
    }
    Result<> saved = Success();
    if (!before)
        saved = Failure{"an unreadable file is in the way"};
    else if (data != *before)
        saved = write(data);
    if (saved)
        m_unsaved = std::move(tooMuch);
    if (!isSaved())
        log().error("cannot save the settings: {reason}", {{"reason", saved ? "there are too many" : saved.error()}});
    for (const auto& change : m_unsaved)
        change.applyTo(data);
    *m_data = std::move(data);
}

bool Settings::isSaved(const SettingKey& key)
{
    const auto lock = m_files.lock(Place::Storage);
    const auto saved = load();
    const auto *before = saved ? find(*saved, key) : nullptr, *now = find(*m_data, key);
    return before && now ? *before == *now : before == now; // otherwise equal only if both are missing
}

void Settings::saveAgain()
{
    if (!isSaved())
        save({});
}

Result<> Settings::write(const Json& data)
{
    const auto text = textOf(data);
    const std::string head{static_cast<char>(text.size() >> 8), static_cast<char>(text.size())};
    return m_files.write(Place::Storage, SETTINGS_FILE, head + text);
}

Settings::Path Settings::path(const SettingKey& key) const
{
    Path path;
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

const Settings::Json* Settings::find(const Json& data, const SettingKey& key) const
{
    const auto* node = &data;
    for (const auto& name : path(key)) {
        node = jsonFields::find(*node, name);
        if (!node)
            return nullptr;
    }
    return node;
}

int Settings::number(const SettingKey& key) const
{
    const auto* value = find(*m_data, key);
    if (value && !value->is_number_integer())
        return 0;
    int number = key.initial;
    if (value)
        readJson(*value, number); // leaves the initial one if the value is too large for an int
    return number;
}

std::string Settings::text(const SettingKey& key, std::string fallback) const
{
    const auto* value = find(*m_data, key);
    if (!value)
        return fallback;
    return value->is_string() ? value->get<std::string>() : "";
}

void Settings::set(const SettingKey& key, int value)
{
    save({{path(key), value}});
}

void Settings::set(const SettingKey& key, std::string_view value)
{
    save({{path(key), value}});
}

void Settings::set(const std::vector<std::pair<SettingKey, std::string>>& values)
{
    std::vector<Change> changes;
    for (const auto& [key, value] : values)
        changes.push_back({path(key), value});
    save(std::move(changes));
}

void Settings::remove(const SettingKey& key)
{
    auto path = this->path(key);
    path.pop_back(); // The path ends with the value; the object around it goes, too.
    save({{std::move(path), nullptr}});
}

std::vector<std::string> Settings::parts(const SettingKey& key) const
{
    std::vector<std::string> names;
    if (const auto* parts = find(*m_data, key); parts && parts->is_object())
        for (const auto& [name, _] : parts->items())
            names.push_back(name);
    return names;
}

void Settings::removeParts(const SettingKey& key, const std::vector<std::string>& parts)
{
    std::vector<Change> changes;
    for (const auto& part : parts) {
        changes.push_back({path(key), nullptr});
        changes.back().path.push_back(part);
    }
    save(std::move(changes));
}
