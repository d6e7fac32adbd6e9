#pragma once
#include "core/events.h"

// Tells its listeners, who may destroy this object: its dispatcher lives until all of them have been told.
class Reporter {
public:
    template <class Data, class Listener>
    void on(EventType<Data> type, const Lifetime& owner, Listener listener, int priority = 0)
    {
        m_events->on(type, owner, std::move(listener), priority);
    }

protected:
    // False: this object is gone.
    template <class Data> bool tell(EventType<Data> type, const std::type_identity_t<Data>& data)
    {
        const auto alive = m_lifetime.watch();
        const auto events = m_events;
        events->dispatch(type, data);
        return !alive.expired();
    }
    Lifetime m_lifetime;

private:
    std::shared_ptr<EventDispatcher> m_events = std::make_shared<EventDispatcher>();
};
