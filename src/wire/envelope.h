#pragma once
#include "wire/message.h"
#include <limits>

// A request and its reply share one type. Engine types are below zero, casino types are not.
struct MessageType {
    int id;
    std::string_view name;
};

// What every reply says besides its own fields, which keep their defaults when it is no success.
struct Response {
    static constexpr int NoError = std::numeric_limits<int>::min(); // the server gave no code

    bool isSuccess = false;
    int errodCode = NoError;
    std::string errorString, errorUUID;
    static constexpr auto fields() { return std::tuple{}; } // a reply may have none of its own
};

// Every message travels in one of these records; its own fields are the payload.
struct RequestEnvelope {
    int type = 0;
    int requestId = -1;
    Record payload;
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &RequestEnvelope::type), required<Byte>("O", &RequestEnvelope::requestId),
            required<Record>("B", &RequestEnvelope::payload)};
    }
};

struct ReplyEnvelope {
    static constexpr int GenericError = -4; // as type: the server did not handle the request

    int type = 0; // the request's, or GenericError
    int requestId = -1;
    bool isSuccess = false;
    std::optional<Record> payload = {};
    int errorCode = Response::NoError; // this and the texts only on failure
    std::string errorText = {}, errorId = {};
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &ReplyEnvelope::type), required<Byte>("P", &ReplyEnvelope::requestId),
            required<bool>("Q", &ReplyEnvelope::isSuccess), optional<Record>("B", &ReplyEnvelope::payload),
            optional<Short>("R", &ReplyEnvelope::errorCode), optional<std::string>("S", &ReplyEnvelope::errorText),
            optional<std::string>("e.0", &ReplyEnvelope::errorId)};
    }
};

struct EventEnvelope {
    int type = 0;
    Record payload;
    static constexpr auto fields()
    {
        return std::tuple{required<Byte>("A", &EventEnvelope::type), required<Record>("B", &EventEnvelope::payload)};
    }
};

template <class Request> Record encodeRequest(const Request& request, int requestId)
{
    return encode(RequestEnvelope{Request::messageType.id, requestId, encode(request)});
}
template <class Event> Record encodeEvent(const Event& event)
{
    return encode(EventEnvelope{Event::messageType.id, encode(event)});
}

template <class Reply> Record encodeReply(const Reply& reply, int type, int requestId)
{
    if (reply.isSuccess)
        return encode(ReplyEnvelope{type, requestId, true, encode(reply)});
    return encode(ReplyEnvelope{type, requestId, false, {}, reply.errodCode, reply.errorString, reply.errorUUID});
}

// A failed reply has only what `Response` holds, whatever else came.
template <class Reply> Result<Reply> decodeReply(const ReplyEnvelope& envelope)
{
    Result<Reply> result{Reply{}, {}};
    if (envelope.isSuccess && envelope.payload)
        result = decode<Reply>(*envelope.payload);
    if (!result.value)
        return result;
    result.value->isSuccess = envelope.isSuccess;
    if (!envelope.isSuccess) {
        result.value->errodCode = envelope.errorCode;
        result.value->errorString = envelope.errorText;
        result.value->errorUUID = envelope.errorId;
    }
    return result;
}
