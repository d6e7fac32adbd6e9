#include "core/loop.h"
#include "shelf/loading/web_service.h"
#include "shelf/slow_http.h"
#include "testing/logged.h"
#include "testing/test_clock.h"

namespace {
const HttpHeaders ANN{{"Authorization", "Basic QW5uOnNlY3JldA=="}}; // Ann:secret
}

TEST_CASE_FIXTURE(Loading, "shelf: a login is remembered for its address until it is cleared")
{
    LoggedLines log;
    const auto send = [&](const char* url, auto prepare) {
        WebRequest request(http, url);
        prepare(request);
        CHECK(request.isAuthenticated() == !(request.send([](const auto&) {}), http.requests.back().headers.empty()));
        return http.requests.back().headers;
    };
    const auto nothing = [](WebRequest&) {};
    CHECK(send("a", [](WebRequest& request) { request.authenticateWith("Ann", "secret", false); }) == ANN);
    CHECK(send("a", nothing).empty());
    CHECK(send("a", [](WebRequest& request) { request.authenticateWith("Ann", "secret"); }) == ANN);
    CHECK(send("a", nothing) == ANN);
    CHECK(send("a?x", nothing).empty());
    CHECK(HttpHeaders{WebService::generateAuthorizationHeader("Ann", "secret")} == ANN);
    const HttpHeaders own{{"authorization", "mine"}};
    CHECK(send("a", [&](WebRequest& request) { request.requestHeaders = own; }) == own);
    WebRequest::clearSessionAuthCache();
    CHECK(send("a", nothing).empty());
    Logger("Test").info("QW5uOnNlY3JldA== is secret");
    CHECK(log.lines.back() == "INFO [Test] ***== is ***");
}

TEST_CASE_FIXTURE(Loading, "shelf: variables go as a form, in the address, or not at all")
{
    const struct {
        const char *method, *data, *url, *body;
    } cases[]{
        {"GET", "", "x?y=1&a%20b=1%262&c=", ""}, {"POST", "", "x?y=1", "a%20b=1%262&c="}, {"POST", "text", "x?y=1", "text"}};
    for (const auto& [method, data, url, body] : cases) {
        WebRequest request(http, "x?y=1");
        request.method = method;
        request.requestData = data;
        request.setVariable("a b", "0").setVariable("a b", "1&2").setVariable("c", "");
        request.send([this](const Result<Bytes>& answer) { heard.push_back(answer ? *answer : answer.error()); });
        CHECK(http.requests.back().url == url);
        CHECK(http.requests.back().body == body);
        http.answer(url, 400, "no");
        CHECK(request.status() == 400);
        CHECK(heard.back() == "HTTP 400");
    }
}

namespace {
struct WebCalls : Loading {
    TestClock clock;
    Loop loop{clock};
    std::optional<WebService> service;
    WebCalls()
    {
        service.emplace(http, loop, "http://base/");
        service->on(WebService::RESPONSE, lifetime, [this](const std::string& text) { heard.push_back("event " + text); });
        service->on(WebService::ERROR, lifetime, [this](const std::string& text) { heard.push_back(text); });
    }
    void call(int seconds = 0)
    {
        service->callGET(
            "x?token=1", [this](const Bytes& body) { heard.push_back(body); }, [this] { heard.emplace_back("failed"); }, seconds);
    }
    void pass(int seconds)
    {
        clock.time += seconds * 1000;
        loop.turn();
    }
};
const std::string ADDRESS = "http://base/x?token=1";
}

TEST_CASE_FIXTURE(WebCalls, "shelf: a service's call has one outcome, after a second try where it may help")
{
    const ExpectedLog expected("Error: '");
    const struct {
        std::vector<int> statuses;
        std::vector<std::string> heard;
    } cases[]{
        {{200}, {"good", "event good"}},
        {{404, 200}, {"good", "event good"}},
        {{404, 404}, {"failed", "HTTPStatusEvent 404"}},
        {{0, 503}, {"failed", "HTTPStatusEvent 503: Service Unavailable"}},
        {{504}, {"failed", "HTTPStatusEvent 504: Gateway Timeout"}},
        {{400}, {"failed", "HTTPStatusEvent 400"}},
    };
    for (const auto& [statuses, outcome] : cases) {
        heard.clear();
        call();
        for (const int status : statuses)
            http.answer(ADDRESS, status, "good");
        pass(60);
        CHECK(http.running() == "");
        CHECK(heard == outcome);
    }
}

TEST_CASE_FIXTURE(WebCalls, "shelf: a call fails after two time-outs, and whoever hears an answer may end the service")
{
    const ExpectedLog expected("requestTimeout");
    LoggedLines log;
    call();
    call(20);
    pass(8);
    pass(8);
    CHECK(heard == std::vector<std::string>{"failed", "requestTimeout"});
    CHECK(http.running() == ADDRESS);
    CHECK(!log.contain("token"));
    service->callPOST("https://other", {{"a", "1"}}, {}, [this](const Bytes&) { service.reset(); });
    CHECK(http.requests.back().body == "a=1");
    http.answer("https://other", 200);
    CHECK(http.running() == "");
    CHECK(heard.size() == 2);
}
