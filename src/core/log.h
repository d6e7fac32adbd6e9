#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>

enum class LogLevel : int { Fatal, Error, Warning, Info, Debug };

// A value for a placeholder: any text, number or flag, or an object whose `text()` is asked for only when a target takes
// the record. Texts and objects are only looked at, for they live as long as the call.
class LogValue {
public:
    template <class Value> LogValue(const Value& value)
    {
        if constexpr (std::is_same_v<Value, bool>)
            m_value = value;
        else if constexpr (std::is_unsigned_v<Value>)
            m_value = std::uint64_t{value};
        else if constexpr (std::is_integral_v<Value>)
            m_value = std::int64_t{value};
        else if constexpr (std::is_floating_point_v<Value>)
            m_value = double{value};
        else if constexpr (requires { value.text(); })
            m_value = Later{&value, [](const void* object) { return static_cast<const Value*>(object)->text(); }};
        else
            m_value = std::string_view(value);
    }
    std::string text() const;

private:
    struct Later {
        const void* object;
        std::string (*text)(const void*);
    };
    std::variant<std::string_view, std::int64_t, std::uint64_t, double, bool, Later> m_value;
};
using LogValues = std::initializer_list<std::pair<std::string_view, LogValue>>;

// One per class. Messages are constant texts with placeholders: log.warn("no texture {name}", {{"name", name}}).
// Costs next to nothing while no target takes the level.
class Logger {
public:
    explicit Logger(std::string category, std::string subcategory = {});
    void debug(std::string_view message, LogValues values = {}) const { log(LogLevel::Debug, message, values); }
    void info(std::string_view message, LogValues values = {}) const { log(LogLevel::Info, message, values); }
    void warn(std::string_view message, LogValues values = {}) const { log(LogLevel::Warning, message, values); }
    void error(std::string_view message, LogValues values = {}) const { log(LogLevel::Error, message, values); }
    void fatal(std::string_view message, LogValues values = {}) const { log(LogLevel::Fatal, message, values); }
    void log(LogLevel level, std::string_view message, LogValues values = {}) const;

    std::string category, subcategory; // owners may set them later: a game's id, a screen's name
};
