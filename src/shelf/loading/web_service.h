#pragma once
#include "core/loop.h"
#include "shelf/loading/reporter.h"
#include "shelf/loading/web_request.h"
#include <list>

// Calls a plain web service: with a time-out, and a second try where it may help. Each call has one outcome.
class WebService : public Reporter {
public:
    static constexpr EventType<std::string> RESPONSE{"webServiceResponse"},
        ERROR{"webServiceError"}; // with the answer, or with the reason why there is none
    static constexpr int DEFAULT_TIMEOUT = 8; // seconds
    using Pass = std::function<void(const Bytes&)>;
    using Fail = std::function<void()>;

    WebService(Http& http, Loop& loop, std::string baseURL_ = {}, int defaultTimeout = DEFAULT_TIMEOUT)
        : baseURL(std::move(baseURL_))
        , timeout(defaultTimeout)
        , m_http(http)
        , m_loop(loop)
    {
    }
    static auto generateAuthorizationHeader(std::string_view user, std::string_view password)
    {
        return basicAuthorization(user, password);
    }
    // A script that does not begin with "http" lies below the base address. `seconds` is the time-out; 0 means `timeout`.
    void callGET(std::string_view script, Pass onPass = {}, Fail onFail = {}, int seconds = 0);
    void callPOST(std::string_view script, const Variables& params = {}, HttpHeaders headers = {}, Pass onPass = {},
        Fail onFail = {}, int seconds = 0);

    std::string baseURL;
    int timeout;

private:
    struct Call {
        HttpRequest request;
        Pass onPass;
        Fail onFail;
        int seconds = 0;
        int retries = 1;
        std::unique_ptr<HttpCall> running;
        std::optional<Lifetime> untilTimeout;
    };
    using Calls = std::list<Call>;
    void add(HttpRequest request, Pass onPass, Fail onFail, int seconds);
    void start(Calls::iterator call);
    void answer(Calls::iterator call, HttpResponse response);
    void fail(Calls::iterator call, const std::string& message, bool mayRetry = true);

    Http& m_http;
    Loop& m_loop;
    Calls m_calls;
};
