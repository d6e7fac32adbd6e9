#pragma once
#include "core/loop.h"
#include "platform/http.h"

// The browser's own fetch: it checks certificates, follows redirections and keeps connections open.
class WebHttp final : public Http {
public:
    explicit WebHttp(Loop& loop)
        : m_loop(loop)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override;

private:
    Loop& m_loop;
};
