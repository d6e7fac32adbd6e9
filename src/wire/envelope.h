#pragma once
#include "wire/message.h"
#include <limits>

// A request and its reply share one type. Engine types are below zero, casino types are not: on the server, the engine runs the
// games, and the casino around it keeps levels, rewards and lobby credits.
struct MessageType {
    // What costs credits each time is not sent again. A double-up may be, since a hand has only one at a time, but only within a
    // game session: after that, another device may have gone on with the hand.
    enum WhenReplyIsLost { SendAgain, SendAgainInSession, DoNotSendAgain };

    int id;
    std::string_view name;
    WhenReplyIsLost whenReplyIsLost = SendAgain;
};

// Every reply has these fields besides its own, which keep their defaults if the reply is no success.
struct Response {
    static constexpr int NO_CODE = std::numeric_limits<int>::min(); // after a success, and after a failure without a code

    bool isSuccess = false;
    int errodCode = NO_CODE; // the protocol spells this name so
    std::string errorString, errorUUID;
    bool isRefused() const { return !isSuccess && errodCode != NO_CODE; } // Without a code nobody knows what has become of it.
    static constexpr auto fields() { return std::tuple{}; } // for a reply without fields of its own
};

// Every message travels in one of these records; its own fields are the payload.
struct RequestEnvelope {
    int type = 0;
    int requestId = -1;
    Record payload;
    template <class M = RequestEnvelope> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &M::type), required<Byte>("O", &M::requestId), required<Record>("B", &M::payload)};
    }
};

struct ReplyEnvelope {
    static constexpr int GENERIC_ERROR = -4; // the type of a reply to a request that the server did not handle

    int type = 0; // the request's, or GENERIC_ERROR
    int requestId = -1;
    bool isSuccess = false;
    std::optional<Record> payload = {};
    int errorCode = Response::NO_CODE; // this code and the texts are there only after a failure
    std::string errorText = {}, errorId = {};
    Response response() const { return isSuccess ? Response{.isSuccess = true} : Response{false, errorCode, errorText, errorId}; }
    template <class M = ReplyEnvelope> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &M::type), required<Byte>("P", &M::requestId), required<bool>("Q", &M::isSuccess),
            optional<Record>("B", &M::payload), optional<Short>("R", &M::errorCode), optional<std::string>("S", &M::errorText),
            optional<std::string>("e.0", &M::errorId)};
    }
};

struct EventEnvelope {
    int type = 0;
    Record payload;
    template <class M = EventEnvelope> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &M::type), required<Record>("B", &M::payload)};
    }
};

template <class Request> Record encodeRequest(const Request& request, int requestId)
{
    return encode(RequestEnvelope{Request::MESSAGE_TYPE.id, requestId, encode(request)});
}
template <class Event> Record encodeEvent(const Event& event)
{
    return encode(EventEnvelope{Event::MESSAGE_TYPE.id, encode(event)});
}

template <class Reply> Record encodeReply(const Reply& reply, int type, int requestId)
{
    if (reply.isSuccess)
        return encode(ReplyEnvelope{type, requestId, true, encode(reply)});
    return encode(ReplyEnvelope{type, requestId, false, {}, reply.errodCode, reply.errorString, reply.errorUUID});
}

// Fills a reply from its envelope, and returns what is wrong with the payload. A failed reply gets only the fields of
// `Response`.
template <class Reply> std::string readReply(const ReplyEnvelope& envelope, Reply& reply)
{
    std::string error;
    if (envelope.isSuccess && envelope.payload)
        wire::readFields(*envelope.payload, reply, error);
    static_cast<Response&>(reply) = envelope.response();
    return error;
}
