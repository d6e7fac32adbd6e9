#pragma once
#include "core/loop.h"
#include "platform/http.h"
#include <memory>
#include <thread>

class CurlTransfers;

// All requests share one thread, which keeps connections open for the next requests.
class CurlHttp final : public Http {
public:
    explicit CurlHttp(Loop& loop)
        : m_loop(loop)
    {
    }
    ~CurlHttp() override;
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override;

private:
    Loop& m_loop;
    std::shared_ptr<CurlTransfers> m_transfers; // made with the first request
    std::thread m_thread;
};
