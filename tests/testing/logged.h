#pragma once
#include "core/log_target.h"
#include <string>
#include <vector>

// A warning or an error that a test does not expect fails it. This one is expected: it stands before what causes it,
// covers every record whose line holds the text, and fails the test if none has come when it goes out of scope, unless it was
// not certain.
class ExpectedLog {
public:
    explicit ExpectedLog(std::string text, bool isCertain = true);
    ~ExpectedLog();
    ExpectedLog(const ExpectedLog&) = delete;
    ExpectedLog& operator=(const ExpectedLog&) = delete;

    bool covers(const std::string& line);

private:
    std::string m_text;
    bool m_came;
};

// Everything that is logged while it lives, as "WARN [Lobby.List] text".
class LoggedLines final : public LogTarget {
public:
    explicit LoggedLines(LogLevel level = LogLevel::Debug)
        : LogTarget(level)
    {
        start("LoggedLines");
    }
    void write(const LogRecord& record) override;
    bool contain(std::string_view text) const;

    std::vector<std::string> lines;
};
