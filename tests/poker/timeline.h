#pragma once
#include "core/clock.h"
#include "core/log_target.h"
#include <string>

// What is heard and told at a table, and when: "0 Hold, 200 Card180Flip1, 400 complete". Times are milliseconds since start(),
// rounded down to fifty, as frames come when they come.
class Timeline final : public LogTarget {
public:
    explicit Timeline(const Clock& clock)
        : LogTarget(LogLevel::Info)
        , m_clock(clock)
    {
        LogTarget::start("Timeline");
        start();
    }
    void start()
    {
        m_start = m_clock.now();
        m_text.clear();
    }
    void add(const std::string& what)
    {
        m_text += (m_text.empty() ? "" : ", ") + std::to_string((m_clock.now() - m_start) / 50 * 50) + " " + what;
    }
    void write(const LogRecord& record) override
    {
        if (const auto sound = record.message.find("Play sound '"); sound != record.message.npos) {
            const auto from = record.message.find('/') + 1;
            add(record.message.substr(from, record.message.find(".mp3") - from));
        }
    }
    const std::string& text() const { return m_text; }

private:
    const Clock& m_clock;
    std::int64_t m_start = 0;
    std::string m_text;
};
