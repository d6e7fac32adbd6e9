#pragma once
#include "wire/message.h"
#include <limits>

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
    static constexpr int NoError = std::numeric_limits<int>::min(); // the server gave no code

    int type = 0; // the request's, or GenericError when the server did not handle it
    int requestId = -1;
    bool isSuccess = false;
    std::optional<Record> payload;
    int errorCode = NoError; // this and the texts only on failure
    std::string errorText, errorId;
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
