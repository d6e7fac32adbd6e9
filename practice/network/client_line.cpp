#include "practice/network/client_line.h"
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket/ssl.hpp>

namespace practice {
namespace asio = boost::asio;
namespace beast = boost::beast;

struct ClientLine::Encrypted {
    beast::ssl_stream<beast::tcp_stream&> stream;
};

ClientLine::ClientLine(asio::ip::tcp::socket socket)
    : m_socket(std::make_unique<beast::tcp_stream>(std::move(socket)))
{
}
ClientLine::ClientLine(ClientLine&&) noexcept = default;
ClientLine::~ClientLine() = default;

asio::awaitable<void> ClientLine::encrypt(asio::ssl::context& encryption, asio::const_buffer begun)
{
    m_encrypted = std::make_unique<Encrypted>(Encrypted{{*m_socket, encryption}});
    co_await m_encrypted->stream.async_handshake(asio::ssl::stream_base::server, begun, asio::use_awaitable);
}

void ClientLine::read(const std::vector<asio::mutable_buffer>& places, Done done)
{
    m_encrypted ? m_encrypted->stream.async_read_some(places, std::move(done))
                : m_socket->async_read_some(places, std::move(done));
}
void ClientLine::write(const std::vector<asio::const_buffer>& places, Done done)
{
    m_encrypted ? m_encrypted->stream.async_write_some(places, std::move(done))
                : m_socket->async_write_some(places, std::move(done));
}
void ClientLine::tearDown(beast::role_type role, Done done)
{
    using beast::websocket::async_teardown;
    const auto told = [done = std::move(done)](Error error) { done(error, 0); };
    if (m_encrypted)
        async_teardown(role, m_encrypted->stream, told);
    else
        async_teardown(role, *m_socket, told);
}
}
