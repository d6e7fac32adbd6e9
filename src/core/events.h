#pragma once
#include "core/lifetime.h"
#include <cassert>
#include <functional>
#include <list>
#include <string_view>
#include <type_traits>
#include <typeinfo>

struct Nothing {};

// An event's name together with the type of the data that travels with it.
template <class Data = Nothing> struct EventType {
    std::string_view name;
};

// Priorities of listeners; the usual one is 0.
inline constexpr int BEFORE_OTHERS = 100, AFTER_OTHERS = -100;

// A listener goes when the Lifetime it is bound to ends: to remove just one, give it a Lifetime of its own.
// Listeners are called by falling priority, equal ones in the order in which they came. Data with a member
// `mutable bool stopped` lets a listener keep the event from those after it.
class EventDispatcher {
public:
    template <class Data, class Listener>
    void on(EventType<Data> type, const Lifetime& owner, Listener listener, int priority = 0)
    {
        sweep();
        auto place = m_listeners.end();
        while (place != m_listeners.begin() && std::prev(place)->priority < priority)
            --place;
        m_listeners.insert(place, {type.name, &typeid(Data), owner.watch(), priority, m_dispatches,
            [listener = std::move(listener)](const void* data) mutable {
                if constexpr (std::is_invocable_v<Listener&>)
                    listener();
                else
                    listener(*static_cast<const Data*>(data));
            }});
    }

    // Allocates nothing. Whoever is removed meanwhile is skipped, whoever is added waits for the next event.
    template <class Data = Nothing> void dispatch(EventType<Data> type, const std::type_identity_t<Data>& data = {})
    {
        if (m_listeners.empty())
            return;
        const struct Running {
            int& count;
            ~Running() { --count; }
        } running{++m_running};
        const auto dispatch = ++m_dispatches;
        for (auto& entry : m_listeners) {
            if (entry.name != type.name || entry.owner.expired() || entry.since >= dispatch)
                continue;
            assert(*entry.data == typeid(Data) && "listener and sender disagree on the event's data");
            entry.call(&data);
            if constexpr (requires { data.stopped; })
                if (data.stopped)
                    break;
        }
    }
    template <class Data> bool hasListener(EventType<Data> type) const
    {
        for (const auto& entry : m_listeners)
            if (entry.name == type.name && !entry.owner.expired())
                return true;
        return false;
    }
    void removeListeners()
    {
        for (auto& entry : m_listeners)
            entry.owner.reset();
    }

private:
    struct Entry {
        std::string_view name;
        const std::type_info* data;
        std::weak_ptr<const char> owner;
        int priority;
        unsigned since; // the dispatch during which it was added: it hears only later ones
        std::function<void(const void*)> call;
    };
    void sweep()
    {
        if (m_running == 0)
            m_listeners.remove_if([](const Entry& entry) { return entry.owner.expired(); });
    }
    std::list<Entry> m_listeners; // its entries stay in place while a listener adds others
    int m_running = 0;
    unsigned m_dispatches = 0;
};
