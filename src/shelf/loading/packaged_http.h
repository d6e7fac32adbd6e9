#pragma once
#include "core/loop.h"
#include "core/result.h"
#include "platform/http.h"

// Also serves the files that came with the app: every address that does not begin with "http" is one of them.
class PackagedHttp final : public Http {
public:
    PackagedHttp(Http& http, Files& files, Loop& loop)
        : m_http(http)
        , m_files(files)
        , m_loop(loop)
    {
    }
    std::unique_ptr<HttpCall> send(HttpRequest request, Done done, Progress progress) override;

private:
    Http& m_http;
    Files& m_files;
    Loop& m_loop;
};

// Returns what an answer holds. An answer with an error status is a failure.
Result<Bytes> bodyOf(HttpResponse response);
