#pragma once
#include "core/lifetime.h"
#include <functional>
#include <list>
#include <string_view>
#include <type_traits>
#include <typeinfo>

struct Nothing { };

// An event's name together with the type of the data that travels with it.
template <class Data = Nothing> struct EventType {
    std::string_view name;
};

// Priorities of listeners; the usual one is 0.
inline constexpr int BEFORE_OTHERS = 100, AFTER_OTHERS = -100;

// A listener is removed when its Lifetime ends; to remove just one, give it a Lifetime of its own. Listeners with a higher
// priority are called first, equal ones in the order in which they were added. If the data has a member
// `mutable bool stopped`, a listener can set it to keep the event from those after it.
class EventDispatcher {
public:
    EventDispatcher();
    ~EventDispatcher();
    EventDispatcher(const EventDispatcher&) = delete;
    EventDispatcher& operator=(const EventDispatcher&) = delete;

    template <class Data, class Listener>
    void on(EventType<Data> type, const Lifetime& owner, Listener listener, int priority = 0)
    {
        add({type.name, &typeid(Data)}, owner, priority, [listener = std::move(listener)](const void* data) mutable {
            if constexpr (std::is_invocable_v<Listener&>)
                listener();
            else
                listener(*static_cast<const Data*>(data));
        });
    }

    // Calls the listeners without allocating memory. A listener that is removed meanwhile is skipped, and a new one hears
    // only later events.
    template <class Data = Nothing> void dispatch(EventType<Data> type, const std::type_identity_t<Data>& data = {})
    {
        const bool* stopped = nullptr;
        if constexpr (requires { data.stopped; })
            stopped = &data.stopped;
        if (!m_listeners.empty())
            call({type.name, &typeid(Data)}, &data, stopped);
    }
    template <class Data> bool hasListener(EventType<Data> type) const { return hasListener(type.name); }

private:
    struct Type {
        std::string_view name;
        const std::type_info* data;
    };
    using Call = std::function<void(const void* data)>;
    struct Entry {
        Type type;
        Lifetime::Watch owner;
        int priority;
        unsigned since; // the dispatch during which it was added: it hears only later ones
        Call call;
    };
    void add(Type type, const Lifetime& owner, int priority, Call call);
    void call(Type type, const void* data, const bool* stopped);
    bool hasListener(std::string_view name) const;
    void sweep();

    std::list<Entry> m_listeners; // its entries stay in place while a listener adds others
    int m_running = 0; // how many dispatches are under way, one inside another
    unsigned m_dispatches = 0;
};
