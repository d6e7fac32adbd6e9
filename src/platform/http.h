#pragma once
#include "core/lifetime.h"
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
    int connectSeconds = 15; // to reach the server
    int idleSeconds = 30; // without a byte; the whole has no limit
    std::uint64_t sizeLimit = 256u << 20;
};

// What came back, also when its status tells of an error: the caller judges that.
struct HttpResponse {
    int status = 0; // 0: no answer
    std::string error; // why there is none
    HttpHeaders headers;
    Bytes body;
};

// Ends the request when it is destroyed: nothing is reported afterwards.
class HttpCall {
public:
    virtual ~HttpCall() = default;
};

class Http {
public:
    using Done = std::function<void(HttpResponse)>;
    using Progress = std::function<void(std::uint64_t loaded, std::uint64_t total)>; // total 0: not known
    virtual ~Http() = default;
    // `done` is called once, between frames, unless the call is dropped or the request's owner ends.
    [[nodiscard]] virtual std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress = {}) = 0;
};
