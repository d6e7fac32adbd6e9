#pragma once
#include "core/loop.h"
#include "practice/network/game_link.h"
#include "practice/network/web_exchange.h"

namespace practice {
struct Address {
    std::string host = "127.0.0.1";
    int port = 0; // 0: any free one
};

// The sockets of the server. Everything that they report runs on one thread.
class ServerNetwork {
public:
    explicit ServerNetwork(Loop& loop);
    ~ServerNetwork();

    // From now on games may also be played over TLS. The file holds the certificate and its key; if it does not, this throws
    // std::runtime_error.
    void encryptWith(const std::string& certificate);
    // Both return the port, and throw std::runtime_error if it cannot be had. What they are given must outlive this object.
    int listenForGames(const Address& address, GameLinkListener& listener);
    int listenForWeb(const Address& address, WebHandler handler);

    void run(); // until `stop`, which any thread may call
    void stop();

private:
    struct Sockets;
    Loop& m_loop;
    std::unique_ptr<Sockets> m_sockets;
};
}
