#include "local_server.h"
#include "platform/headless/headless.h"
#include "platform/native/curl_http.h"
#include <doctest/doctest.h>
#include <semaphore>

namespace {
// Each path answers in its own way. Version 1.0 says that the connection ends with the answer.
void serve(const Caller& peer)
{
    const auto request = peer.receive("\r\n\r\n");
    const auto start = request.find(' ') + 1;
    const auto path = request.substr(start, request.find(' ', start) - start);
    if (path == "/good")
        peer.send("HTTP/1.0 200 OK\r\nOrigin-Server:  seven \r\nContent-Length: 4\r\n\r\ngood");
    else if (path == "/missing")
        peer.send("HTTP/1.0 404 Not Found\r\nContent-Length: 9\r\n\r\nno 'card'");
    else if (path == "/moved")
        peer.send("HTTP/1.1 302 Found\r\nLocation: /good\r\nX-Old: 1\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
    else if (path == "/circle")
        peer.send("HTTP/1.1 302 Found\r\nLocation: /circle\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
    else if (path == "/to-file")
        peer.send("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
    else if (path == "/cut")
        peer.send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
    else if (path == "/endless")
        peer.send("HTTP/1.1 200 OK\r\n\r\n" + std::string(100'000, 'x'));
    else if (path == "/silent")
        peer.receive(""); // until the other side gives up
    else if (path == "/echo")
        peer.send("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + request);
}

HttpResponse answer(HeadlessPlatform& platform, HttpRequest request)
{
    std::optional<HttpResponse> response;
    int answers = 0;
    CurlHttp http(platform.loop()); // the platform's own never gives up
    const auto call = http.send(std::move(request),
        [&](HttpResponse got) {
            response = std::move(got);
            ++answers;
        },
        {});
    CHECK(!response); // never inside the call that asked
    REQUIRE(platform.waitFor([&] { return response.has_value(); }));
    platform.loop().turn();
    CHECK(answers == 1);
    return *response;
}
}

TEST_CASE("platform: every HTTP request ends in one answer")
{
    setenv("http_proxy", "http://127.0.0.1:9", 1); // nobody listens there, and nobody is asked for a server on this machine
    const auto platform = makeHeadlessPlatform();
    const LocalServer server(serve);
    const struct {
        std::string url;
        int status;
        std::string body, error;
    } cases[] = {
        {server.address("/good"), 200, "good", ""},
        {server.address("/missing"), 404, "no 'card'", ""},
        {server.address("/moved"), 200, "good", ""},
        {server.address("/circle"), 0, "", "redirects"},
        {server.address("/to-file"), 0, "", "rotocol"},
        {server.address("/cut"), 0, "", "96 bytes"},
        {server.address("/endless"), 0, "", "more than 50000 bytes"},
        {server.address("/silent"), 0, "", "too slow"},
        {"http://127.0.0.1:1/", 0, "", "connect"},
        {"file:///etc/passwd", 0, "", "rotocol"},
        {"http://", 0, "", "URL"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.url);
        const auto response
            = answer(*platform, {.url = one.url, .idleSeconds = one.error == "too slow" ? 1 : 30, .sizeLimit = 50'000});
        CAPTURE(response.error);
        CHECK(response.status == one.status);
        CHECK(response.body == one.body);
        CHECK(response.error.find(one.error) != std::string::npos);
        CHECK(response.error.empty() == one.error.empty());
    }
    const auto headers = answer(*platform, {.url = server.address("/moved")}).headers;
    CHECK(headers == HttpHeaders{{"Origin-Server", "seven"}, {"Content-Length", "4"}});
}

TEST_CASE("platform: an HTTP request carries its method, headers and body")
{
    const auto platform = makeHeadlessPlatform();
    const LocalServer server(serve);
    const auto has
        = [](const HttpResponse& response, std::string_view text) { return response.body.find(text) != std::string::npos; };
    const auto post = answer(*platform,
        {.url = server.address("/echo"),
            .method = "POST",
            .headers = {{"X-Empty", ""}, {"Content-Type", "text/json"}},
            .body = "{}"});
    CHECK(has(post, "POST /echo"));
    CHECK(has(post, "X-Empty:\r\n"));
    CHECK(has(post, "Content-Type: text/json"));
    CHECK(has(post, "Content-Length: 2"));
    CHECK(has(answer(*platform, {.url = server.address("/echo"), .method = "DELETE"}), "DELETE /echo"));
}

TEST_CASE("platform: who waits for a large answer learns at once how much there will be, and then how much has come")
{
    const auto platform = makeHeadlessPlatform();
    std::binary_semaphore seen(0);
    const LocalServer server([&seen](const Caller& peer) {
        peer.receive("\r\n\r\n");
        peer.send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
        seen.acquire();
        peer.send("more");
        peer.receive("");
    });
    std::uint64_t loaded = 0, total = 0;
    const auto call = platform->http().send(
        {.url = server.address()}, [](const HttpResponse&) {},
        [&](std::uint64_t now, std::uint64_t all) {
            loaded = now;
            total = all;
        });
    CHECK(platform->waitFor([&] { return loaded == 4; }));
    CHECK(total == 100);
    seen.release();
    CHECK(platform->waitFor([&] { return loaded == 8; }));
}

TEST_CASE("platform: a dropped HTTP request reports nothing, also when it is dropped in its own report")
{
    const auto platform = makeHeadlessPlatform();
    const LocalServer server(serve);
    int answers = 0;
    auto dropped = platform->http().send({.url = server.address("/good")}, [&](const HttpResponse&) { answers += 100; });
    dropped.reset();
    std::unique_ptr<HttpCall> call;
    std::uint64_t loaded = 0;
    call = platform->http().send(
        {.url = server.address("/good")},
        [&](const HttpResponse&) {
            call.reset();
            ++answers;
        },
        [&](std::uint64_t now, std::uint64_t) { loaded = now; });
    CHECK(platform->waitFor([&] { return answers > 0; }));
    CHECK(answers == 1);
    CHECK(loaded == 4);
}
