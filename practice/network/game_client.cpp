#include "practice/network/game_client.h"
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/websocket.hpp>
#include <deque>

namespace practice {
namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::awaitable;
using asio::use_awaitable;
using asio::ip::tcp;

namespace {
using WebSocket = beast::websocket::stream<ClientLine>;
constexpr std::size_t MOST_UNSENT = 16 << 20; // a client that reads nothing is given up
constexpr std::size_t MOST_RECEIVED = 2 << 20; // of one message
constexpr std::size_t PIECE = 64; // bytes that are read at once: about one request, so that one client's flood holds up nobody
constexpr auto FIRST_WORD = std::chrono::seconds(120); // for a new client to send its first bytes
constexpr auto PARTING = std::chrono::seconds(2); // for the other end to read the last frame
constexpr auto UNREACHABLE = std::chrono::seconds(60); // without an answer to pings; a browser answers even for a hidden page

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
        m_unsentSize += frame.size() + sizeof frame;
        m_unsent.push_back(std::move(frame));
        if (m_unsentSize > MOST_UNSENT)
            disconnect();
        else if (m_unsent.size() == 1)
            asio::co_spawn(m_stream.get_executor(), write(this->shared_from_this()), asio::detached);
    }
    void ping() override
    {
        if constexpr (IS_WEB_SOCKET)
            if (!std::exchange(m_isPinging, true)) // Boost sends one at a time
                m_stream.async_ping({}, [self = this->shared_from_this()](auto) { self->m_isPinging = false; });
    }
    void close() override
    {
        m_isClosing = true;
        if (m_unsent.empty()) {
            asio::co_spawn(m_stream.get_executor(), part(this->shared_from_this()), asio::detached);
            return;
        }
        // write() goes on to part(), but never comes to an end if the client stays and reads nothing.
        const auto timer = std::make_shared<asio::steady_timer>(m_stream.get_executor(), UNREACHABLE);
        timer->async_wait([timer, link = this->weak_from_this()](auto) {
            if (const auto self = link.lock())
                self->disconnect();
        });
    }
    bool isWebSocket() const override { return IS_WEB_SOCKET; }

    // `buffer` may hold what has come already.
    awaitable<void> read(GameLinkListener& listener, beast::flat_buffer buffer)
    {
        const auto self = this->shared_from_this();
        listener.opened(self);
        if constexpr (IS_WEB_SOCKET)
            m_stream.control_callback([this, &listener](auto kind, auto) {
                if (kind == beast::websocket::frame_type::pong && !m_isClosing)
                    listener.answeredPing(*this);
            });
        try {
            for (;;) {
                if (buffer.size() > 0 && !m_isClosing)
                    listener.received(*this, {static_cast<const char*>(buffer.data().data()), buffer.size()});
                buffer.clear();
                if (IS_WEB_SOCKET && m_isClosing)
                    co_return; // part() reads what still comes, and Boost cannot read twice at once
                if constexpr (IS_WEB_SOCKET)
                    co_await m_stream.async_read(buffer, use_awaitable);
                else
                    buffer.commit(co_await m_stream.async_read_some(buffer.prepare(PIECE), use_awaitable));
            }
        } catch (const boost::system::system_error&) { // the other end went away
        }
        if (!m_isClosing)
            listener.closed(*this);
        m_isClosing = true;
    }

private:
    static constexpr bool IS_WEB_SOCKET = std::is_same_v<Stream, WebSocket>;

    awaitable<void> write(std::shared_ptr<Link> self)
    {
        try {
            while (!m_unsent.empty()) {
                if constexpr (IS_WEB_SOCKET)
                    co_await m_stream.async_write(asio::buffer(m_unsent.front()), use_awaitable);
                else
                    co_await asio::async_write(m_stream, asio::buffer(m_unsent.front()), use_awaitable);
                m_unsentSize -= m_unsent.front().size() + sizeof m_unsent.front();
                m_unsent.pop_front();
            }
            if (m_isClosing)
                co_await part(std::move(self));
        } catch (const boost::system::system_error&) { // reading ends as well and reports it
        }
    }
    // A socket that closes with unread bytes resets the connection, and the last frame would be lost. So what still comes is read
    // first: a WebSocket's close does that itself, and a plain socket stays open for a moment, in which read() goes on.
    awaitable<void> part(std::shared_ptr<Link> self)
    {
        boost::system::error_code ignored;
        if constexpr (IS_WEB_SOCKET) {
            co_await m_stream.async_close(beast::websocket::close_code::normal, asio::redirect_error(use_awaitable, ignored));
        } else {
            beast::get_lowest_layer(m_stream).socket().shutdown(tcp::socket::shutdown_send, ignored);
            asio::steady_timer timer(m_stream.get_executor(), PARTING);
            co_await timer.async_wait(use_awaitable);
        }
        self->disconnect();
    }
    void disconnect() { beast::get_lowest_layer(m_stream).close(); }

    Stream m_stream;
    std::deque<std::string> m_unsent; // the first one is being written
    std::size_t m_unsentSize = 0;
    bool m_isPinging = false, m_isClosing = false;
};

// The first byte tells who comes: a frame begins with the high byte of its length, which is 0, a browser's request with a
// letter, and encryption with TLS_HANDSHAKE.
constexpr unsigned char TLS_HANDSHAKE = 22;

awaitable<unsigned char> firstByte(ClientLine& line, beast::flat_buffer& buffer)
{
    buffer.commit(co_await line.async_read_some(buffer.prepare(PIECE), use_awaitable));
    co_return *static_cast<const unsigned char*>(buffer.data().data());
}
}

awaitable<void> serveGame(ClientLine line, GameLinkListener& listener, asio::ssl::context* encryption)
{
    try {
        line.next_layer().expires_after(FIRST_WORD);
        beast::flat_buffer buffer;
        auto first = co_await firstByte(line, buffer);
        if (first == TLS_HANDSHAKE && encryption) {
            co_await line.encrypt(*encryption, buffer.data());
            buffer.clear();
            first = co_await firstByte(line, buffer);
        }
        line.next_layer().expires_never();
        if (!std::isalpha(first))
            co_return co_await std::make_shared<Link<ClientLine>>(std::move(line))->read(listener, std::move(buffer));
        WebSocket webSocket(std::move(line));
        webSocket.binary(true);
        webSocket.read_message_max(MOST_RECEIVED);
        // Boost takes the time for the first handshake also for that which closes the link.
        webSocket.set_option(beast::websocket::stream_base::timeout{
            .handshake_timeout = PARTING, .idle_timeout = UNREACHABLE, .keep_alive_pings = true});
        co_await webSocket.async_accept(buffer.data(), use_awaitable);
        co_await std::make_shared<Link<WebSocket>>(std::move(webSocket))->read(listener, {});
    } catch (const boost::system::system_error&) { // the other end went away, or it speaks something else
    }
}
}
