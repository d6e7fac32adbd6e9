#pragma once
#include "core/events.h"
#include "wire/envelope.h"
#include <functional>
#include <map>

// This event is raised when the server has sent a message without being asked: on(RECEIVED<LobbyUpdateEvent>, ...).
template <class Event> inline constexpr EventType<Event> RECEIVED{Event::MESSAGE_TYPE.name};

// Lists the messages that the client can exchange. Each may have a step, a function that brings the model up to date before
// anybody else hears of the message. The code that reads and writes a message is compiled only where it is added here, not in
// the files that send or hear it.
class MessageTypes final {
public:
    struct NoStep { };
    // The functions are called as received(request, reply) and sending(request).
    template <class Request, class Received = NoStep, class Sending = NoStep>
    void add(Received received = {}, Sending sending = {})
    {
        using Reply = typename Request::Reply;
        auto& type = m_types[Request::MESSAGE_TYPE.id] = {Request::MESSAGE_TYPE, encodeAs<Request>, answerAs<Reply>, nullptr};
        if constexpr (!std::is_same_v<Received, NoStep>)
            type.received = [received](const void* request, const void* reply) {
                received(*static_cast<const Request*>(request), *static_cast<const Reply*>(reply));
            };
        if constexpr (!std::is_same_v<Sending, NoStep>)
            type.sending = [sending](const void* request) { sending(*static_cast<const Request*>(request)); };
    }
    // The function is called as received(request, reply), but only after a success.
    template <class Request, class Received> void addForSuccess(Received received)
    {
        add<Request>([received](const Request& request, const typename Request::Reply& reply) {
            if (reply.isSuccess)
                received(request, reply);
        });
    }
    // The function is called as received(event).
    template <class Event, class Received = NoStep> void addEvent(Received received = {})
    {
        auto& type = m_types[Event::MESSAGE_TYPE.id] = {Event::MESSAGE_TYPE, nullptr, nullptr, hearAs<Event>};
        if constexpr (!std::is_same_v<Received, NoStep>)
            type.received = [received](const void* event, const void*) { received(*static_cast<const Event*>(event)); };
    }

    using ReplyListener = std::function<void(const void* reply)>;
    // A message is passed as a plain address, which must be that of the type that belongs to the id.
    struct Type {
        Record prepare(const void* request, int requestId) const; // runs the request's step, and returns what is to be sent
        // These two read a message, run its step and call its listeners. They return what is wrong with the payload.
        std::string answer(const void* request, const ReplyEnvelope& envelope, const ReplyListener& tell) const;
        std::string hear(const Record& payload, EventDispatcher& listeners) const { return hearAs(*this, payload, listeners); }
        bool isEvent() const { return hearAs != nullptr; }

        MessageType type;
        Record (*encodeAs)(const void* request, int requestId);
        std::string (*answerAs)(const Type&, const void* request, const ReplyEnvelope&, const ReplyListener&);
        std::string (*hearAs)(const Type&, const Record& payload, EventDispatcher&);
        std::function<void(const void* message, const void* reply)> received = {};
        std::function<void(const void* request)> sending = {};
    };
    const Type* find(int id) const
    {
        const auto found = m_types.find(id);
        return found == m_types.end() ? nullptr : &found->second;
    }

private:
    template <class Request> static Record encodeAs(const void* request, int requestId)
    {
        return encodeRequest(*static_cast<const Request*>(request), requestId);
    }
    template <class Reply>
    static std::string answerAs(const Type& type, const void* request, const ReplyEnvelope& envelope, const ReplyListener& tell)
    {
        Reply reply;
        auto error = readReply(envelope, reply);
        if (!error.empty())
            return error;
        if (type.received)
            type.received(request, &reply);
        if (tell)
            tell(&reply);
        return error;
    }
    template <class Event> static std::string hearAs(const Type& type, const Record& payload, EventDispatcher& listeners)
    {
        Event event;
        std::string error;
        wire::readFields(payload, event, error);
        if constexpr (requires { event.isKnown(); }) // a notification
            if (error.empty() && !event.isKnown())
                error = "unsupported type " + std::to_string(event.type);
        if (!error.empty())
            return error;
        if (type.received)
            type.received(&event, nullptr);
        listeners.dispatch(RECEIVED<Event>, event);
        return error;
    }

    std::map<int, Type> m_types;
};
