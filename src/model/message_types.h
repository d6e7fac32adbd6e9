#pragma once
#include "core/events.h"
#include "wire/envelope.h"
#include <functional>
#include <map>

// The event by which everybody hears of a message that the server sent unasked: on(RECEIVED<LobbyUpdateEvent>, ...).
template <class Event> inline constexpr EventType<Event> RECEIVED{Event::messageType.name};

// The messages that the client can exchange, each with its step: what brings the model up to date before anybody else
// hears of the message. Every family of messages adds its own at start-up. Here alone they are coded: whoever only sends or
// hears one compiles none of that.
class MessageTypes final {
public:
    template <class Request> using ReplyStep = std::function<void(const Request&, const typename Request::Reply&)>;
    template <class Message> using Step = std::function<void(const Message&)>;

    template <class Request> void add(ReplyStep<Request> received = {}, Step<Request> sending = {})
    {
        auto& type = m_types[Request::messageType.id];
        type.name = Request::messageType.name;
        type.send = [sending = std::move(sending)](const void* sent, int requestId) {
            const auto& request = *static_cast<const Request*>(sent);
            if (sending)
                sending(request);
            return encodeRequest(request, requestId);
        };
        type.answer
            = [received = std::move(received)](const void* sent, const ReplyEnvelope& envelope, const ReplyListener& tell) {
                  auto reply = decodeReply<typename Request::Reply>(envelope);
                  if (!reply) // it counts as a failed one
                      reply.emplace().errorString = reply.error();
                  if (received)
                      received(*static_cast<const Request*>(sent), *reply);
                  if (tell)
                      tell(&*reply);
                  return reply.error();
              };
    }
    template <class Event> void addEvent(Step<Event> received = {})
    {
        auto& type = m_types[Event::messageType.id];
        type.name = Event::messageType.name;
        type.event = [received = std::move(received)](const Record& payload, EventDispatcher& listeners) {
            const auto event = decode<Event>(payload);
            if (!event)
                return event.error();
            if constexpr (requires { event->isKnown(); })
                if (!event->isKnown())
                    return "unsupported type " + std::to_string(event->type);
            if (received)
                received(*event);
            listeners.dispatch(RECEIVED<Event>, *event);
            return std::string();
        };
    }

    using ReplyListener = std::function<void(const void* reply)>;
    // Requests and replies of each type go by their addresses: only the type that belongs to the id may stand there.
    struct Type {
        std::string_view name;
        // Of a request: as it is sent, and its answer. The latter returns what is wrong with the payload.
        std::function<Record(const void* request, int requestId)> send = nullptr;
        std::function<std::string(const void* request, const ReplyEnvelope&, const ReplyListener&)> answer = nullptr;
        // Of an event. Returns what is wrong with the payload.
        std::function<std::string(const Record& payload, EventDispatcher& listeners)> event = nullptr;
    };
    const Type* find(int id) const
    {
        const auto found = m_types.find(id);
        return found == m_types.end() ? nullptr : &found->second;
    }

private:
    std::map<int, Type> m_types;
};
