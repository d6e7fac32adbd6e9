#pragma once
#include "platform/files.h"
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    HttpHeaders headers = {};
    Bytes body = {};
    int connectSeconds = 15;
    int idleSeconds = 30; // the longest time without a byte; the whole request has no limit
    std::uint64_t sizeLimit = MOST_BYTES; // of the answer's body
};

// The server's answer. Its status may tell of an error: the caller must check it.
struct HttpResponse {
    int status = 0; // 0 means that there was no answer
    std::string error; // why there was no answer
    HttpHeaders headers;
    Bytes body;
};

// A request that is under way. Destroying it ends the request, and nothing is reported afterwards.
class HttpCall {
public:
    virtual ~HttpCall() = default;
};

class Http {
public:
    using Done = std::function<void(HttpResponse)>;
    using Progress = std::function<void(std::uint64_t loaded, std::uint64_t total)>; // a total of 0 is not known
    virtual ~Http() = default;
    // `done` is called once, between frames, unless the HttpCall is destroyed before. `done` may destroy it.
    [[nodiscard]] virtual std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress = {}) = 0;
};
