#pragma once
#include "core/log.h"
#include <string>
#include <string_view>

struct LogRecord {
    LogLevel level;
    std::string category; // "Lobby.List": with the subcategory, if there is one
    std::string message; // its placeholders are filled
};

std::string_view levelWord(LogLevel level);

// Receives log records up to its level: a target of level Info takes all but those of level Debug. While it handles a record,
// a target may log, and may remove itself or others.
class LogTarget {
public:
    explicit LogTarget(LogLevel level)
        : m_level(level)
    {
    }
    LogTarget(const LogTarget&) = delete;
    LogTarget& operator=(const LogTarget&) = delete;
    virtual ~LogTarget() { stop(); }
    bool takes(LogLevel level) const { return level <= m_level; }
    virtual void write(const LogRecord& record) = 0;

protected:
    // Call this last in the constructor: records come from then on, and the first one says that this target has started.
    void start(std::string_view name);
    void stop();

private:
    LogLevel m_level;
};

// Writes lines such as "(2026-01-31 18:30:05) [Lobby.List] <WARN>  text" to the standard error output, for a terminal or the
// browser's console.
class ConsoleLog final : public LogTarget {
public:
    explicit ConsoleLog(LogLevel level = LogLevel::Warning);
    void write(const LogRecord& record) override;
};
