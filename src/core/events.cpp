#include "core/events.h"
#include <cassert>

EventDispatcher::EventDispatcher() = default;
EventDispatcher::~EventDispatcher() = default;

void EventDispatcher::add(Type type, const Lifetime& owner, int priority, Call call)
{
    sweep();
    auto place = m_listeners.end();
    while (place != m_listeners.begin() && std::prev(place)->priority < priority)
        --place;
    m_listeners.insert(place, {type, owner.watch(), priority, m_dispatches, std::move(call)});
}

void EventDispatcher::call(Type type, const void* data, const bool* stopped)
{
    const struct Running {
        int& count;
        ~Running() { --count; }
    } running{++m_running};
    const auto dispatch = ++m_dispatches;
    for (auto& entry : m_listeners) {
        if (entry.type.name != type.name || entry.owner.expired() || entry.since >= dispatch)
            continue;
        assert(*entry.type.data == *type.data && "listener and sender disagree on the event's data");
        entry.call(data);
        if (stopped && *stopped)
            break;
    }
}

bool EventDispatcher::hasListener(std::string_view name) const
{
    for (const auto& entry : m_listeners)
        if (entry.type.name == name && !entry.owner.expired())
            return true;
    return false;
}

void EventDispatcher::sweep()
{
    if (m_running == 0)
        m_listeners.remove_if([](const Entry& entry) { return entry.owner.expired(); });
}
