#pragma once
#include "platform/native/curl_http.h"

// A test's clock waits for a slow machine, but the limits of a request count real time. So no request gives up here.
class PatientHttp final : public Http {
public:
    explicit PatientHttp(Loop& loop)
        : m_http(loop)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override
    {
        request.connectSeconds = request.idleSeconds = 3600;
        return m_http.send(std::move(request), std::move(done), std::move(progress));
    }

private:
    CurlHttp m_http;
};
