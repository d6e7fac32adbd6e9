#pragma once
#include "core/clock.h"
#include "core/log_target.h"
#include "platform/files.h"
#include <deque>
#include <functional>
#include <string>

class Window;

// Log targets for special needs. ConsoleLog (core/log_target.h) writes to the terminal, LogViewer to another machine.

// What a line says beside the message.
struct LogParts {
    bool category = false, level = false;
    bool time = false; // milliseconds since the start
    bool date = false;
};

// Hands each record to a function, as a line of text.
class FunctionLog final : public LogTarget {
public:
    FunctionLog(
        const Clock& clock, std::function<void(const std::string&)> take, LogParts parts = {}, LogLevel level = LogLevel::Debug);
    void write(const LogRecord& record) override;

private:
    const Clock& m_clock;
    std::function<void(const std::string&)> m_take;
    LogParts m_parts;
};

// Remembers the last records. To tell them to a target that comes later, pass them to the target's write().
class MemoryLog final : public LogTarget {
public:
    MemoryLog(const Clock& clock, LogLevel level, std::size_t historyMax = 500, LogParts parts = {});
    void write(const LogRecord& record) override;

    std::string text() const; // a line each
    void copyHistory(Window& window) const; // to the clipboard
    void traceHistory() const; // to the terminal

    struct Entry {
        std::int64_t time;
        LogRecord record;
    };
    std::deque<Entry> history; // the oldest first

private:
    const Clock& m_clock;
    std::size_t m_historyMax;
    LogParts m_parts;
};

// Appends to a file in the game's storage. A file that has grown too large gets another name at the next start. The two newest of
// these old files are kept.
class FileLog final : public LogTarget {
public:
    static constexpr std::string_view LOG_DIR = "vanto_logs/";
    static constexpr std::size_t MAX_LOG_SIZE = 1 << 20, MAX_LOG_FILES = 3;

    FileLog(Files& files, const Clock& clock, LogParts parts = {}, LogLevel level = LogLevel::Debug,
        std::string_view fileName = "vanto_logs.txt");
    void write(const LogRecord& record) override;

private:
    void rotate(std::string_view fileName);

    Files& m_files;
    const Clock& m_clock;
    LogParts m_parts;
    std::string m_path;
};

// Tells another program on this device, see platform/local_channel.h: {"passLog": {"type": "LogEvent", "level": 3, …}}. It
// stops for good when nobody listens.
class ChannelLog final : public LogTarget {
public:
    ChannelLog(const Clock& clock, std::string channel, LogLevel level = LogLevel::Info);
    void write(const LogRecord& record) override;

private:
    const Clock& m_clock;
    std::string m_channel;
};
