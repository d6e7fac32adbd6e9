#include "shelf/services/idle_targets.h"

static std::string textOf(const IAnalyticsTarget::Keys& keys)
{
    std::string text;
    if (keys)
        for (const auto& [name, value] : *keys)
            text += " " + name + "=" + value;
    return text;
}

void TraceAnalyticsTarget::logEvent(const std::string& name, const Keys& keys)
{
    m_log.debug("Log event: {name}{keys}", {{"name", name}, {"keys", textOf(keys)}});
}

void TraceAnalyticsTarget::startTimedEvent(const std::string& name, const Keys& keys)
{
    m_log.debug("Start timed event: {name}{keys}", {{"name", name}, {"keys", textOf(keys)}});
    if (!m_starts.emplace(name, m_clock.now()).second)
        m_log.debug("...event start already registered");
}

void TraceAnalyticsTarget::endTimedEvent(const std::string& name, const Keys& keys)
{
    m_log.debug("End timed event: {name}{keys}", {{"name", name}, {"keys", textOf(keys)}});
    if (const auto start = m_starts.extract(name))
        m_log.debug("...{time}ms elapsed", {{"time", m_clock.now() - start.mapped()}});
    else
        m_log.debug("...no start registered under that event id");
}
