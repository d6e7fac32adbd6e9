#include "shelf/services/text_logs.h"
#include "platform/local_channel.h"
#include "platform/window.h"
#include <algorithm>
#include <cstdio>
#include <fmt/chrono.h>
#include <nlohmann/json.hpp>

namespace {
std::string dateText(const Clock& clock)
{
    return fmt::format("{:%Y-%m-%d %H:%M:%S}", fmt::gmtime(clock.sinceEpoch() / 1000 + clock.utcOffset() * 60));
}

std::string paddedLevel(LogLevel level)
{
    return fmt::format("{:7} ", fmt::format("<{}>", levelWord(level)));
}

std::string lineOf(
    const LogRecord& record, const LogParts& parts, const std::string& level, std::int64_t time, const Clock& clock)
{
    auto line = (parts.category ? "[" + record.category + "] " : "") + (parts.level ? level : "") + record.message;
    if (parts.time)
        line += fmt::format(" ({})", time);
    if (parts.date)
        line += fmt::format(" ({})", dateText(clock));
    return line;
}
}

FunctionLog::FunctionLog(const Clock& clock, std::function<void(const std::string&)> take, LogParts parts, LogLevel level)
    : LogTarget(level)
    , m_clock(clock)
    , m_take(std::move(take))
    , m_parts(parts)
{
    start("FunctionLog");
}

void FunctionLog::write(const LogRecord& record)
{
    m_take(lineOf(record, m_parts, paddedLevel(record.level), m_clock.now(), m_clock));
}

MemoryLog::MemoryLog(const Clock& clock, LogLevel level, std::size_t historyMax, LogParts parts)
    : LogTarget(level)
    , m_clock(clock)
    , m_historyMax(historyMax)
    , m_parts(parts)
{
    start("MemoryLog");
}

void MemoryLog::write(const LogRecord& record)
{
    history.push_back({m_clock.now(), record});
    if (history.size() > m_historyMax)
        history.pop_front();
}

std::string MemoryLog::text() const
{
    std::string text;
    for (const auto& [time, record] : history)
        text += lineOf(record, m_parts, fmt::format("{} :: ", levelWord(record.level)), time, m_clock) + "\n";
    return text;
}

void MemoryLog::copyHistory(Window& window) const
{
    window.setClipboard(text());
}

void MemoryLog::traceHistory() const
{
    std::fputs(text().c_str(), stderr);
}

FileLog::FileLog(Files& files, const Clock& clock, LogParts parts, LogLevel level, std::string_view fileName)
    : LogTarget(level)
    , m_files(files)
    , m_clock(clock)
    , m_parts(parts)
    , m_path(std::string(LOG_DIR) + std::string(fileName))
{
    rotate(fileName);
    start("FileLog");
}

void FileLog::rotate(std::string_view fileName)
{
    // Reading fails if the file is larger than this. Only such a file gets another name.
    if (!m_files.exists(Place::Storage, m_path) || m_files.read(Place::Storage, m_path, MAX_LOG_SIZE - 1))
        return;
    const auto end = "-" + std::string(fileName);
    // What cannot be moved or removed stays, and the next start tries again.
    static_cast<void>(m_files.move(Place::Storage, m_path, fmt::format("{}{}{}", LOG_DIR, m_clock.sinceEpoch(), end)));

    std::vector<std::string> old; // others may keep files there, too
    for (const auto& [name, isFolder] : m_files.list(Place::Storage, LOG_DIR))
        if (!isFolder && name.ends_with(end) && name.find_first_not_of("0123456789") == name.size() - end.size())
            old.push_back(name);
    std::sort(old.begin(), old.end(), std::greater());
    for (std::size_t i = MAX_LOG_FILES - 1; i < old.size(); ++i)
        static_cast<void>(m_files.remove(Place::Storage, std::string(LOG_DIR) + old[i]));
}

void FileLog::write(const LogRecord& record)
{
    // In a file the date comes first, and the time since the start is left out.
    const auto date = m_parts.date ? fmt::format("({}) ", dateText(m_clock)) : "";
    const auto line = lineOf(record, {m_parts.category, m_parts.level}, paddedLevel(record.level), 0, m_clock);
    const auto written = m_files.append(Place::Storage, m_path, date + line + "\n");
    if (written)
        return;
    stop(); // first, or this target would be told of its own failure
    Logger("FileLog").warn("cannot write {path}: {reason}", {{"path", m_path}, {"reason", written.error()}});
}

ChannelLog::ChannelLog(const Clock& clock, std::string channel, LogLevel level)
    : LogTarget(level)
    , m_clock(clock)
    , m_channel(std::move(channel))
{
    start("ChannelLog");
}

void ChannelLog::write(const LogRecord& record)
{
    const nlohmann::json event{{"type", "LogEvent"}, {"level", static_cast<int>(record.level)}, {"category", record.category},
        {"timeStamp", m_clock.now()}, {"message", record.message}};
    const auto text = nlohmann::json{{"passLog", event}}.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
    const auto sent = sendLocally(m_channel, text);
    if (sent)
        return;
    stop();
    Logger("ChannelLog")
        .warn("[LocalConnectLogExtension] StatusError at {channel}: {text}", {{"channel", m_channel}, {"text", sent.error()}});
}
