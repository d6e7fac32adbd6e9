#pragma once
#include "practice/network/web_exchange.h"
#include "wire/record.h"
#include <nlohmann/json.hpp>

namespace practice {
using Json = nlohmann::json;

// Thrown by a service: the call fails with this status and text.
struct CallFailure {
    int status;
    std::string message;
};

struct SentFile {
    std::string type; // "image/png"
    std::string_view bytes;
};

// A call of a web service.
struct Call {
    const IncomingRequest& request;
    Json body; // always an object
    std::vector<std::string> usersInPath; // the user ids in the path, where its pattern has {}
    Long user = 0; // the user whose token the call carries; 0: the token for calls without a login
    SentFile file = {}; // the file that comes with a form

    // These return a member of the body. A missing or null member is empty; one of another kind fails the call.
    std::string text(const char* name) const;
    std::string shortText(const char* name) const; // for names, which others may get to see: a long one fails the call
    Long number(const char* name, Long otherwise = 0) const;
};
}
