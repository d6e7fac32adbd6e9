#pragma once
#include "core/log_target.h"
#include <string>
#include <vector>

// A test fails if it does not expect a warning or an error that is logged. This object makes one expected. It stands before
// what causes the record, and covers every record whose line holds the text. If none has come when the object ends, the test
// fails.
class ExpectedLog {
public:
    explicit ExpectedLog(std::string text)
        : ExpectedLog(std::move(text), true)
    {
    }
    ~ExpectedLog();
    ExpectedLog(const ExpectedLog&) = delete;
    ExpectedLog& operator=(const ExpectedLog&) = delete;

    bool covers(const std::string& line); // if so, the record is no longer missing

protected:
    ExpectedLog(std::string text, bool isMissing);

private:
    std::string m_text;
    bool m_isMissing; // it has to come, and has not yet
};

// The same for a record that need not come.
class PossibleLog final : public ExpectedLog {
public:
    explicit PossibleLog(std::string text)
        : ExpectedLog(std::move(text), false)
    {
    }
};

// Keeps everything that is logged while this object lives, as "WARN [Lobby.List] text".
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
