#include "shelf/core/sequence.h"
#include <algorithm>
#include <fmt/ranges.h>

Sequence::Names Sequence::all() const
{
    Names names{START.name, PROGRESS.name};
    names.insert(names.end(), m_events.begin(), m_events.end());
    names.push_back(COMPLETE.name);
    return names;
}

std::string_view Sequence::nameAt(int index) const
{
    return index >= 0 && index < static_cast<int>(m_events.size()) ? m_events[static_cast<std::size_t>(index)] : "";
}

int Sequence::indexOf(std::string_view event) const
{
    const auto found = std::find(m_events.begin(), m_events.end(), event);
    return found == m_events.end() ? -1 : static_cast<int>(found - m_events.begin());
}

int Sequence::lastIndexOf(std::string_view event) const
{
    const auto found = std::find(m_events.rbegin(), m_events.rend(), event);
    return static_cast<int>(m_events.rend() - found) - 1;
}

std::string Sequence::text() const
{
    return fmt::format("[Sequence: {}]", fmt::join(m_events, ", "));
}

bool Sequence::validate(std::string_view event)
{
    return event != START.name && event != PROGRESS.name && event != COMPLETE.name;
}

Result<> Sequence::start(int index)
{
    if (m_isRunning)
        return Success();
    m_log.info("Start Sequence of {num} events", {{"num", m_events.size()}});
    m_isRunning = true;
    m_last = -1;
    m_current = index;
    m_log.debug("...first: '{current}'", {{"current", current()}});
    dispatcher->dispatch(START);
    return m_isRunning ? announce() : Success(); // a listener may have called reset()
}

Result<> Sequence::announce()
{
    while (!dispatcher->hasListener(EventType<>{current()})) {
        if (!autoSkipEnabled)
            return Failure{fmt::format("No handler setup for current Sequence item '{}'", current())};
        m_log.debug("No handler for {current}, autoSkip", {{"current", current()}});
        if (!goOn())
            return Success();
    }
    dispatcher->dispatch(EventType<>{current()}); // last, since a listener may complete this step and all others
    return Success();
}

// False: that was the last step.
bool Sequence::goOn()
{
    m_last = m_current++;
    if (m_current >= static_cast<int>(m_events.size())) {
        m_log.debug("...sequence complete");
        reset(true);
        return false;
    }
    m_log.debug("...progress to '{current}'...", {{"current", current()}});
    return true;
}

Result<> Sequence::complete(std::string_view event, std::string_view asDirectedBy)
{
    if (!asDirectedBy.empty())
        m_log.debug("Complete called for sequence {var1} by {var2}", {{"var1", event}, {"var2", asDirectedBy}});
    if (!m_isRunning || event != current())
        return Failure{fmt::format("'{}' is not the current event '{}'", event, current())};
    return goOn() ? announce() : Success();
}

void Sequence::reset(bool raisesComplete)
{
    m_log.debug("reset");
    m_current = -1;
    m_isRunning = false;
    if (raisesComplete)
        dispatcher->dispatch(COMPLETE);
}

Result<> Sequence::gotoIndex(int index)
{
    if (!m_isRunning)
        return Failure{"Sequence is not currently running"};
    m_current = index;
    m_log.info("...goto '{current}'", {{"current", current()}});
    return announce();
}

Result<> Sequence::gotoEvent(std::string_view event, std::string_view asDirectedBy)
{
    if (!asDirectedBy.empty())
        m_log.debug("gotoEvent called for sequence {var1} by {var2}", {{"var1", event}, {"var2", asDirectedBy}});
    return gotoIndex(indexOf(event)); // -1 is the place before the first step, from where announce() goes on to that step
}

Result<> Sequence::add(std::string_view event, int index)
{
    if (m_isRunning)
        return Failure{"Cannot add events while Sequence is running"};
    if (!validate(event))
        return Failure{fmt::format("'{}' is an invalid Event name", event)};
    const auto size = static_cast<int>(m_events.size());
    m_events.insert(m_events.begin() + (index < 0 ? size : std::min(index, size)), event);
    return Success();
}
