#pragma once
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

enum class LogLevel : int { Fatal, Error, Warning, Info, Debug };

// The value of a placeholder in a message: a text, number or flag, or an object with a function `text()`. It only points to that
// value, which must live as long as the call, and becomes text only if a target takes the record.
class LogValue {
public:
    template <class Value>
    LogValue(const Value& value)
        : m_value(&value)
        , m_write([](const void* given) { return write(*static_cast<const Value*>(given)); })
    {
    }
    std::string text() const { return m_write(m_value); }

private:
    template <class Value> static std::string write(const Value& value)
    {
        if constexpr (requires { value.text(); })
            return value.text();
        else if constexpr (std::is_same_v<Value, bool>)
            return value ? "true" : "false";
        else if constexpr (std::is_integral_v<Value>)
            return std::to_string(value);
        else if constexpr (std::is_floating_point_v<Value>)
            return number(value);
        else
            return std::string(std::string_view(value));
    }
    static std::string number(double value); // the shortest text that can be read back as the same number

    const void* m_value;
    std::string (*m_write)(const void*);
};
using LogValues = std::initializer_list<std::pair<std::string_view, LogValue>>;

// Each class has its own logger. Its category is one that readers of the logs know, and not always the name of the class. Many
// messages, too, keep the words that these readers search for, even if they are misspelt or name no function.
// Messages are constant texts with placeholders:
// log.warn("no texture {name}", {{"name", name}}). A message costs next to nothing if no target takes its level.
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
