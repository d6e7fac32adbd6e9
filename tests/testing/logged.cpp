#include "testing/logged.h"
#include <algorithm>
#include <doctest/doctest.h>

namespace {
std::vector<ExpectedLog*> expected;

std::string lineOf(const LogRecord& record)
{
    return std::string(levelWord(record.level)) + " [" + record.category + "] " + record.message;
}

class UnexpectedRecords final : public LogTarget {
public:
    UnexpectedRecords()
        : LogTarget(LogLevel::Warning)
    {
        start("UnexpectedRecords");
    }
    void write(const LogRecord& record) override
    {
        const auto line = lineOf(record);
        if (std::any_of(expected.begin(), expected.end(), [&](auto* one) { return one->covers(line); }))
            return;
        if (doctest::is_running_in_test)
            FAIL_CHECK("unexpected log record: " << line);
    }
} unexpectedRecords;
} // namespace

ExpectedLog::ExpectedLog(std::string text, bool isMissing)
    : m_text(std::move(text))
    , m_isMissing(isMissing)
{
    expected.push_back(this);
}

ExpectedLog::~ExpectedLog()
{
    std::erase(expected, this);
    CHECK_MESSAGE(!m_isMissing, "no log record holds: " << m_text);
}

bool ExpectedLog::covers(const std::string& line)
{
    const bool found = line.find(m_text) != line.npos;
    m_isMissing &= !found;
    return found;
}

void LoggedLines::write(const LogRecord& record)
{
    lines.push_back(lineOf(record));
}

bool LoggedLines::contain(std::string_view text) const
{
    return std::any_of(lines.begin(), lines.end(), [&](const auto& line) { return line.find(text) != line.npos; });
}
