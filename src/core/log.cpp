#include "core/log_target.h"
#include "core/secrets.h"
#include "core/text.h"
#include <algorithm>
#include <array>
#include <cstdio>
#include <ctime>
#include <fmt/format.h>
#include <vector>

namespace {
struct Targets {
    std::vector<LogTarget*> list; // null where a target has stopped while a record was handed out
    int running = 0; // how many records are being handed out: a target may log while it writes
};
Targets& targets()
{
    static Targets instance; // not a plain global: loggers and targets may be globals of other files
    return instance;
}

bool isTaken(LogLevel level)
{
    const auto& list = targets().list;
    return std::any_of(list.begin(), list.end(), [&](const auto* target) { return target && target->takes(level); });
}

std::string fill(std::string_view message, LogValues values)
{
    return fillPlaceholders(message, [&](std::string_view name) -> std::optional<std::string> {
        for (const auto& [known, value] : values)
            if (known == name)
                return value.text();
        return std::nullopt;
    });
}

void handOut(const LogRecord& record)
{
    auto& [list, running] = targets();
    ++running;
    for (std::size_t i = 0; i < list.size(); ++i) // by position: a target may start another one
        if (list[i] && list[i]->takes(record.level))
            list[i]->write(record);
    if (--running == 0)
        std::erase(list, nullptr);
}
}

std::string LogValue::number(double value)
{
    return fmt::format("{}", value);
}

Logger::Logger(std::string category_, std::string subcategory_)
    : category(std::move(category_))
    , subcategory(std::move(subcategory_))
{
    debug("Instantiate {cat}.{sub}", {{"cat", category}, {"sub", subcategory}});
}

void Logger::log(LogLevel level, std::string_view message, LogValues values) const
{
    if (isTaken(level))
        handOut({level, subcategory.empty() ? category : category + "." + subcategory, withoutSecrets(fill(message, values))});
}

std::string_view levelWord(LogLevel level)
{
    static constexpr std::array<std::string_view, 5> Words{"FATAL", "ERROR", "WARN", "INFO", "DEBUG"};
    return Words[static_cast<std::size_t>(level)];
}

void LogTarget::start(std::string_view name)
{
    targets().list.push_back(this);
    Logger("Logger").debug("Register LogExtension: {target}", {{"target", name}});
}

void LogTarget::stop()
{
    auto& [list, running] = targets();
    std::replace(list.begin(), list.end(), this, static_cast<LogTarget*>(nullptr));
    if (running == 0)
        std::erase(list, nullptr);
}

ConsoleLog::ConsoleLog(LogLevel level)
    : LogTarget(level)
{
    start("ConsoleLog");
}

void ConsoleLog::write(const LogRecord& record)
{
    const auto now = std::time(nullptr);
    char date[32] = {};
    std::strftime(date, sizeof date, "%F %T", std::localtime(&now));
    const auto level = fmt::format("<{}>", levelWord(record.level));
    const auto line = fmt::format("({}) [{}] {:7} {}\n", date, record.category, level, record.message);
    std::fwrite(line.data(), 1, line.size(), stderr);
}
