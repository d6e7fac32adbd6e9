#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/result.h"
#include <string>
#include <string_view>
#include <vector>

// Steps that follow one another: each is raised as an event, and the listener calls complete() when the step is done. Steps that
// nobody listens to are skipped. The names must last as long as the sequence: they are constants.
class Sequence : public EventDispatcher {
public:
    using Names = std::vector<std::string_view>;
    // PROGRESS is reserved: nobody raises it yet, and no step may have this name.
    static constexpr EventType<> START{"sequenceStart"}, PROGRESS{"sequenceProgress"}, COMPLETE{"sequenceComplete"};

    explicit Sequence(Names events)
        : m_events(std::move(events))
    {
    }

    const Names& events() const { return m_events; }
    Names all() const; // with START, PROGRESS and COMPLETE: for onAll()
    std::string_view current() const { return nameAt(m_current); } // empty: none
    std::string_view last() const { return nameAt(m_last); } // the last one that was completed
    bool isRunning() const { return m_isRunning; }
    int indexOf(std::string_view event) const;
    int lastIndexOf(std::string_view event) const;
    std::string text() const;

    Result<> start(int index = 0); // does nothing while the sequence runs
    Result<> complete(std::string_view event, std::string_view asDirectedBy = {}); // the caller's name, for the log
    void reset(bool raisesComplete = false);
    Result<> gotoIndex(int index);
    // An event that is no step of this sequence starts it over. Without autoSkipEnabled, such an event is an error.
    Result<> gotoEvent(std::string_view event, std::string_view asDirectedBy = {});
    Result<> add(std::string_view event, int index = -1); // below 0: at the end
    static bool validate(std::string_view event); // false: a name of the sequence's own

    bool autoSkipEnabled = true; // false: a step without a listener is an error
    EventDispatcher* dispatcher = this; // who raises the events

private:
    std::string_view nameAt(int index) const;
    Result<> announce();
    bool goOn();

    Names m_events;
    bool m_isRunning = false;
    int m_current = -1, m_last = -1;
    Logger m_log{"Sequence"};
};

// One listener for several events.
template <class Listener>
void onAll(EventDispatcher& dispatcher, const Sequence::Names& events, const Lifetime& owner, const Listener& listener)
{
    for (const auto name : events)
        dispatcher.on(EventType<>{name}, owner, listener);
}
