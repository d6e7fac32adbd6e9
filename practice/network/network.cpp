#include "practice/network/network.h"
#include "practice/network/game_client.h"
#include "practice/network/web_client.h"
#include <atomic>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <deque>

namespace practice {
namespace asio = boost::asio;
using asio::awaitable;
using asio::use_awaitable;
using asio::ip::tcp;

namespace {
template <class Serve> awaitable<void> listen(tcp::acceptor& acceptor, Serve serve)
{
    for (;;) {
        boost::system::error_code fault; // such as too many open files: new clients wait until some are closed
        auto socket = co_await acceptor.async_accept(asio::redirect_error(use_awaitable, fault));
        if (fault) {
            co_await asio::steady_timer(acceptor.get_executor(), std::chrono::milliseconds(100)).async_wait(use_awaitable);
            continue;
        }
        socket.set_option(tcp::no_delay(true), fault); // a small message does not wait for more to send
        asio::co_spawn(acceptor.get_executor(), serve(std::move(socket)), asio::detached);
    }
}
}

struct ServerNetwork::Sockets {
    asio::io_context context{1}; // for one thread
    std::deque<tcp::acceptor> acceptors; // a deque never moves them, and listen() refers to them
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
            throw std::runtime_error(fault.code() == asio::error::address_in_use
                    ? place + " is taken by another program, maybe for all addresses. End that program, or choose another port"
                    : place + ": " + fault.code().message());
        }
    }
};

ServerNetwork::ServerNetwork(Loop& loop)
    : m_loop(loop)
    , m_sockets(std::make_unique<Sockets>())
{
    // An empty task ends the waiting in run().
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
        return serveGame(ClientLine(std::move(socket)), listener, m_sockets->encryption ? &*m_sockets->encryption : nullptr);
    });
}
int ServerNetwork::listenForWeb(const Address& address, WebHandler handler)
{
    m_sockets->webHandler = std::move(handler);
    return m_sockets->listenAt(
        address, [this](tcp::socket socket) { return serveWeb(ClientLine(std::move(socket)), m_sockets->webHandler); });
}

void ServerNetwork::run()
{
    while (!m_sockets->isStopped) {
        m_loop.turn();
        if (const auto wait = m_loop.untilNext())
            m_sockets->context.run_one_for(std::chrono::milliseconds(*wait));
        else
            m_sockets->context.run_one();
        // Not all that is ready: a flood of requests must not hold up the timers.
        for (int i = 0; i < 100 && m_sockets->context.poll_one() > 0; ++i) { }
    }
}
void ServerNetwork::stop()
{
    m_sockets->isStopped = true;
    asio::post(m_sockets->context, [] {});
}
}
