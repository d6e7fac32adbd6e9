#include "practice/network/web_client.h"
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/this_coro.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <optional>

namespace practice {
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::awaitable;
using asio::use_awaitable;

namespace {
constexpr std::size_t MOST_RECEIVED = 2 << 20; // of one request
constexpr auto PATIENCE = std::chrono::minutes(2); // with a client that sends or reads slowly

IncomingRequest requestFrom(const std::string& client, http::request<http::string_body>& request)
{
    IncomingRequest result{.client = client,
        .method = std::string(request.method_string()),
        .body = std::move(request.body()),
        .type = std::string(request[http::field::content_type]),
        .knownTags = std::string(request[http::field::if_none_match]),
        .packings = std::string(request[http::field::accept_encoding])};
    if (const auto instead = request["X-HTTP-Method-Override"]; request.method() == http::verb::post && !instead.empty())
        result.method = std::string(instead);
    const auto host = request[http::field::host], target = request.target();
    result.setAddress({host.data(), host.size()}, {target.data(), target.size()});
    return result;
}

// The handler may answer within the call or much later.
awaitable<WebReply> answerOf(const WebHandler& handler, IncomingRequest request)
{
    struct Waiting {
        explicit Waiting(const asio::any_io_executor& executor)
            : timer(executor, asio::steady_timer::time_point::max())
        {
        }
        asio::steady_timer timer; // rings when the answer cancels it
        std::optional<WebReply> reply;
    };
    const auto waiting = std::make_shared<Waiting>(co_await asio::this_coro::executor);
    // The handler may keep its callback for longer than the sockets live.
    handler(std::move(request), [late = std::weak_ptr(waiting)](WebReply reply) {
        if (const auto waiting = late.lock()) {
            waiting->reply = std::move(reply);
            waiting->timer.cancel();
        }
    });
    if (!waiting->reply) {
        boost::system::error_code cancelled;
        co_await waiting->timer.async_wait(asio::redirect_error(use_awaitable, cancelled));
    }
    co_return std::move(*waiting->reply);
}

http::response<http::string_body> responseWith(WebReply reply, const http::request<http::string_body>& request)
{
    http::response<http::string_body> response(static_cast<http::status>(reply.status), request.version());
    response.set(http::field::content_type, reply.type);
    response.set("X-Content-Type-Options", "nosniff");
    if (!reply.mayBeFramed)
        response.set("Content-Security-Policy", "frame-ancestors 'self'");
    if (!reply.tag.empty()) {
        response.set(http::field::etag, reply.tag);
        // Clients keep the reply, but ask each time whether it has changed.
        response.set(http::field::cache_control, "no-cache");
        response.set(http::field::vary, "Accept-Encoding");
    }
    if (!reply.packing.empty())
        response.set(http::field::content_encoding, reply.packing);
    response.keep_alive(request.keep_alive());
    response.body() = std::move(reply.body);
    response.prepare_payload();
    if (request.method() == http::verb::head)
        response.body().clear(); // its length stays in the header
    return response;
}
}

awaitable<void> serveWeb(ClientLine line, const WebHandler& handler)
{
    try {
        const auto client = line.next_layer().socket().remote_endpoint().address().to_string();
        beast::flat_buffer buffer;
        for (bool isOpen = true; isOpen;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(MOST_RECEIVED);
            line.next_layer().expires_after(PATIENCE);
            co_await http::async_read(line, buffer, parser, use_awaitable);
            auto request = parser.release();
            line.next_layer().expires_never();
            auto reply = co_await answerOf(handler, requestFrom(client, request));
            auto response = responseWith(std::move(reply), request);
            isOpen = request.keep_alive();
            line.next_layer().expires_after(PATIENCE);
            co_await http::async_write(line, response, use_awaitable);
        }
        line.next_layer().socket().shutdown(asio::ip::tcp::socket::shutdown_send);
    } catch (const boost::system::system_error&) { // the other end went away or sent no HTTP
    }
}
}
