#include "practice/network/network.h"
#include <atomic>
#include <boost/asio.hpp>
#include <boost/beast.hpp>
#include <boost/beast/ssl.hpp>
#include <deque>
#include <iostream>

namespace practice {
namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::awaitable;
using asio::use_awaitable;
using asio::ip::tcp;
using Plain = beast::tcp_stream;
using Encrypted = beast::ssl_stream<Plain>;

namespace {
template <class Stream> using WebSocket = beast::websocket::stream<Stream>;
template <class Stream> constexpr bool IsWebSocket = false;
template <class Stream> constexpr bool IsWebSocket<WebSocket<Stream>> = true;
constexpr std::size_t MostUnsent = 16 << 20; // a client that reads nothing is given up
constexpr std::size_t MostReceived = 2 << 20; // of one request or message
constexpr std::size_t Piece = 16384;
constexpr auto FirstWord = std::chrono::seconds(120);
constexpr auto Parting = std::chrono::seconds(2); // for the other end to read the last frame

template <class Stream> class Link final : public GameLink, public std::enable_shared_from_this<Link<Stream>> {
public:
    explicit Link(Stream stream)
        : m_stream(std::move(stream))
    {
    }
    ~Link() override = default;

    void send(std::string frame) override
    {
        if (m_isClosing)
            return;
        m_unsentSize += frame.size();
        m_unsent.push_back(std::move(frame));
        if (m_unsentSize > MostUnsent)
            disconnect();
        else if (m_unsent.size() == 1)
            asio::co_spawn(m_stream.get_executor(), write(this->shared_from_this()), asio::detached);
    }
    void close() override
    {
        m_isClosing = true;
        if (m_unsent.empty())
            asio::co_spawn(m_stream.get_executor(), part(this->shared_from_this()), asio::detached);
    }
    bool isWebSocket() const override { return IsWebSocket<Stream>; }

    // `buffer` may hold what has come already.
    awaitable<void> read(GameLinkListener& listener, beast::flat_buffer buffer)
    {
        const auto self = this->shared_from_this();
        listener.opened(self);
        try {
            for (;;) {
                if (buffer.size() > 0 && !m_isClosing)
                    listener.received(*this, {static_cast<const char*>(buffer.data().data()), buffer.size()});
                buffer.clear();
                if constexpr (IsWebSocket<Stream>)
                    co_await m_stream.async_read(buffer, use_awaitable);
                else
                    buffer.commit(co_await m_stream.async_read_some(buffer.prepare(Piece), use_awaitable));
            }
        } catch (const boost::system::system_error&) { // the other end went away
        }
        if (!m_isClosing)
            listener.closed(*this);
        m_isClosing = true;
    }

private:
    awaitable<void> write(std::shared_ptr<Link> self)
    {
        try {
            while (!m_unsent.empty()) {
                if constexpr (IsWebSocket<Stream>)
                    co_await m_stream.async_write(asio::buffer(m_unsent.front()), use_awaitable);
                else
                    co_await asio::async_write(m_stream, asio::buffer(m_unsent.front()), use_awaitable);
                m_unsentSize -= m_unsent.front().size();
                m_unsent.pop_front();
            }
            if (m_isClosing)
                co_await part(std::move(self));
        } catch (const boost::system::system_error&) { // reading ends as well and reports it
        }
    }
    // A socket that closes with unread bytes resets the connection, and the last frame would be lost.
    awaitable<void> part(std::shared_ptr<Link> self)
    {
        boost::system::error_code ignored;
        if constexpr (IsWebSocket<Stream>) {
            co_await m_stream.async_close(beast::websocket::close_code::normal, asio::redirect_error(use_awaitable, ignored));
        } else {
            beast::get_lowest_layer(m_stream).socket().shutdown(tcp::socket::shutdown_send, ignored);
            asio::steady_timer timer(m_stream.get_executor(), Parting);
            co_await timer.async_wait(use_awaitable);
        }
        self->disconnect();
    }
    void disconnect() { beast::get_lowest_layer(m_stream).close(); }

    Stream m_stream;
    std::deque<std::string> m_unsent; // the first one is being written
    std::size_t m_unsentSize = 0;
    bool m_isClosing = false;
};

IncomingRequest readable(http::request<http::string_body>& request)
{
    IncomingRequest result{.method = std::string(request.method_string()),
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
        asio::steady_timer timer;
        std::optional<WebReply> reply;
    };
    const auto waiting = std::make_shared<Waiting>(co_await asio::this_coro::executor);
    // The handler may keep this for longer than the sockets live.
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

awaitable<void> serveWeb(tcp::socket socket, const WebHandler& handler)
{
    try {
        beast::tcp_stream stream(std::move(socket));
        beast::flat_buffer buffer;
        for (bool isOpen = true; isOpen;) {
            http::request_parser<http::string_body> parser;
            parser.body_limit(MostReceived);
            stream.expires_after(std::chrono::minutes(2));
            co_await http::async_read(stream, buffer, parser, use_awaitable);
            auto request = parser.release();
            stream.expires_never();
            auto reply = co_await answerOf(handler, readable(request));

            http::response<http::string_body> response(static_cast<http::status>(reply.status), request.version());
            response.set(http::field::content_type, reply.type);
            if (!reply.tag.empty()) {
                response.set(http::field::etag, reply.tag);
                response.set(http::field::cache_control, "no-cache"); // kept, but asked for each time
                response.set(http::field::vary, "Accept-Encoding");
            }
            if (!reply.packing.empty())
                response.set(http::field::content_encoding, reply.packing);
            response.keep_alive(request.keep_alive());
            response.body() = std::move(reply.body);
            response.prepare_payload();
            if (request.method() == http::verb::head)
                response.body().clear();
            isOpen = request.keep_alive();
            co_await http::async_write(stream, response, use_awaitable);
        }
        stream.socket().shutdown(tcp::socket::shutdown_send);
    } catch (const boost::system::system_error&) { // the other end went away or sent no HTTP
    }
}

// The first byte tells who comes: a frame begins with the high byte of its length, which is 0, a browser's request with a
// letter, and encryption with this.
constexpr unsigned char TlsHandshake = 22;

template <class Stream>
awaitable<void> serveLink(Stream stream, GameLinkListener& listener, [[maybe_unused]] asio::ssl::context* encryption)
{
    beast::flat_buffer buffer;
    buffer.commit(co_await stream.async_read_some(buffer.prepare(Piece), use_awaitable));
    const auto first = *static_cast<const unsigned char*>(buffer.data().data());
    if constexpr (std::is_same_v<Stream, Plain>)
        if (first == TlsHandshake && encryption) {
            Encrypted encrypted(std::move(stream), *encryption);
            co_await encrypted.async_handshake(asio::ssl::stream_base::server, buffer.data(), use_awaitable);
            co_return co_await serveLink(std::move(encrypted), listener, nullptr);
        }
    beast::get_lowest_layer(stream).expires_never();
    if (!std::isalpha(first))
        co_return co_await std::make_shared<Link<Stream>>(std::move(stream))->read(listener, std::move(buffer));
    WebSocket<Stream> webSocket(std::move(stream));
    webSocket.binary(true);
    webSocket.read_message_max(MostReceived);
    webSocket.set_option({Parting, beast::websocket::stream_base::none(), false});
    co_await webSocket.async_accept(buffer.data(), use_awaitable);
    co_await std::make_shared<Link<WebSocket<Stream>>>(std::move(webSocket))->read(listener, {});
}
awaitable<void> serveGame(tcp::socket socket, GameLinkListener& listener, asio::ssl::context* encryption)
{
    try {
        Plain stream(std::move(socket));
        stream.expires_after(FirstWord);
        co_await serveLink(std::move(stream), listener, encryption);
    } catch (const boost::system::system_error&) { // the other end went away, or it speaks something else
    }
}

template <class Serve> awaitable<void> listen(tcp::acceptor& acceptor, Serve serve)
{
    for (;;) {
        auto socket = co_await acceptor.async_accept(use_awaitable);
        socket.set_option(tcp::no_delay(true));
        asio::co_spawn(acceptor.get_executor(), serve(std::move(socket)), asio::detached);
    }
}
}

struct ServerNetwork::Sockets {
    asio::io_context context{1};
    std::deque<tcp::acceptor> acceptors;
    WebHandler webHandler;
    std::optional<asio::ssl::context> encryption;
    std::atomic<bool> isStopped = false;

    template <class Serve> int listenAt(const Address& address, Serve serve)
    {
        try {
            const tcp::endpoint endpoint(asio::ip::make_address(address.host), static_cast<unsigned short>(address.port));
            auto& acceptor = acceptors.emplace_back(context, endpoint);
            asio::co_spawn(context, listen(acceptor, std::move(serve)), asio::detached);
            return acceptor.local_endpoint().port();
        } catch (const boost::system::system_error& fault) {
            const auto place = "port " + std::to_string(address.port) + " of " + address.host;
            throw std::runtime_error(fault.code() == asio::error::address_in_use ? place + " is taken by another program"
                                                                                 : place + ": " + fault.code().message());
        }
    }
};

ServerNetwork::ServerNetwork(Loop& loop)
    : m_loop(loop)
    , m_sockets(std::make_unique<Sockets>())
{
    m_loop.setWake([this] { asio::post(m_sockets->context, [] {}); });
}
ServerNetwork::~ServerNetwork()
{
    m_loop.setWake({});
}

void ServerNetwork::encryptWith(const std::string& certificate)
{
    try {
        auto& encryption = m_sockets->encryption.emplace(asio::ssl::context::tls_server);
        encryption.use_certificate_chain_file(certificate);
        encryption.use_private_key_file(certificate, asio::ssl::context::pem);
    } catch (const boost::system::system_error& fault) {
        throw std::runtime_error(certificate + " holds no certificate with its key: " + fault.code().message());
    }
}
int ServerNetwork::listenForGames(const Address& address, GameLinkListener& listener)
{
    return m_sockets->listenAt(address, [this, &listener](tcp::socket socket) {
        return serveGame(std::move(socket), listener, m_sockets->encryption ? &*m_sockets->encryption : nullptr);
    });
}
int ServerNetwork::listenForWeb(const Address& address, WebHandler handler)
{
    m_sockets->webHandler = std::move(handler);
    return m_sockets->listenAt(
        address, [this](tcp::socket socket) { return serveWeb(std::move(socket), m_sockets->webHandler); });
}

void ServerNetwork::run()
{
    while (!m_sockets->isStopped) {
        try {
            m_loop.turn();
        } catch (const std::exception& fault) { // a full disk, for instance: the next request tells its client
            std::cerr << fault.what() << "\n";
        }
        if (const auto wait = m_loop.untilNext())
            m_sockets->context.run_one_for(std::chrono::milliseconds(*wait));
        else
            m_sockets->context.run_one();
        m_sockets->context.poll();
    }
}
void ServerNetwork::stop()
{
    m_sockets->isStopped = true;
    asio::post(m_sockets->context, [] {});
}
}
