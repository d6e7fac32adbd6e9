#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

enum class LogLevel : int { Fatal, Error, Warning, Info, Debug };

// A value for a placeholder. Its text is made when a target first reads the record.
using LogValue = std::variant<std::string, long long, double, bool>;
using LogValues = std::vector<std::pair<std::string_view, LogValue>>;

// One per class. Messages are constant texts with placeholders: log.warn("no texture {name}", {{"name", name}}).
class Logger {
public:
    explicit Logger(std::string category, std::string subcategory = {});
    void debug(std::string_view message, LogValues values = {}) const { log(LogLevel::Debug, message, std::move(values)); }
    void info(std::string_view message, LogValues values = {}) const { log(LogLevel::Info, message, std::move(values)); }
    void warn(std::string_view message, LogValues values = {}) const { log(LogLevel::Warning, message, std::move(values)); }
    void error(std::string_view message, LogValues values = {}) const { log(LogLevel::Error, message, std::move(values)); }
    void fatal(std::string_view message, LogValues values = {}) const { log(LogLevel::Fatal, message, std::move(values)); }
    void log(LogLevel level, std::string_view message, LogValues values = {}) const;

    std::string category, subcategory; // owners may set them later: a game's id, a screen's name
};
