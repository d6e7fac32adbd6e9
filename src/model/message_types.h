#pragma once
#include "core/events.h"
#include "wire/envelope.h"
#include <any>
#include <functional>
#include <map>

// The event by which everybody hears of a message that the server sent unasked: on(RECEIVED<LobbyUpdateEvent>, ...).
template <class Event> inline constexpr EventType<Event> RECEIVED{Event::messageType.name};

// The messages that the client can exchange, each with its step: what brings the model up to date before anybody else
// hears of the message. Every family of messages adds its own at start-up.
class MessageTypes final {
public:
    template <class Request> using ReplyStep = std::function<void(const Request&, const typename Request::Reply&)>;
    template <class Message> using Step = std::function<void(const Message&)>;

    template <class Request> void add(ReplyStep<Request> received = {}, Step<Request> sending = {})
    {
        m_types[Request::messageType.id] = {Request::messageType.name, std::move(received), std::move(sending), {}};
    }
    template <class Event> void addEvent(Step<Event> received = {})
    {
        m_types[Event::messageType.id] = {
            Event::messageType.name, {}, {}, [received = std::move(received)](const Record& payload, EventDispatcher& listeners) {
                const auto event = decode<Event>(payload);
                if (!event.value)
                    return event.error;
                if (received)
                    received(*event.value);
                listeners.dispatch(RECEIVED<Event>, *event.value);
                return std::string();
            }};
    }

    template <class Request> void sending(const Request& request) const
    {
        if (const auto& step = stepOf<Step<Request>>(Request::messageType.id, &Type::sending))
            step(request);
    }
    template <class Request> void received(const Request& request, const typename Request::Reply& reply) const
    {
        if (const auto& step = stepOf<ReplyStep<Request>>(Request::messageType.id, &Type::received))
            step(request, reply);
    }

    struct Type {
        std::string_view name;
        std::any received, sending; // the steps of a request
        // Only events have this: decodes, updates the model, tells the listeners. Returns what is wrong with the payload.
        std::function<std::string(const Record& payload, EventDispatcher& listeners)> event;
    };
    const Type* find(int id) const
    {
        const auto found = m_types.find(id);
        return found == m_types.end() ? nullptr : &found->second;
    }

private:
    template <class Function> const Function& stepOf(int id, std::any Type::*step) const
    {
        static const Function none;
        const auto* type = find(id);
        const auto* function = type ? std::any_cast<Function>(&(type->*step)) : nullptr;
        return function ? *function : none;
    }

    std::map<int, Type> m_types;
};
