#pragma once
#include "core/lifetime.h"
#include "platform/http.h"
#include <list>

// Keeps requests until they are answered, or until this object goes.
class HttpCalls {
public:
    explicit HttpCalls(Http& http)
        : m_http(http)
    {
    }
    // `done` is not called any more when the owner has ended.
    void send(HttpRequest request, const Lifetime& owner, Http::Done done, Http::Progress progress = {});

private:
    Http& m_http;
    std::list<std::unique_ptr<HttpCall>> m_calls;
};
