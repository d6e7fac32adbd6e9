#pragma once
#include "core/loop.h"
#include "practice/network/game_link.h"
#include "practice/network/web_exchange.h"

namespace practice {
struct Address {
    std::string host = "127.0.0.1";
    int port = 0; // 0: any free one
};

// The sockets, and the one thread on which everything runs that they report.
class ServerNetwork {
public:
    explicit ServerNetwork(Loop& loop);
    ~ServerNetwork();

    // From now on games may also be played over TLS. The file holds the certificate and its key; without them throws
    // std::runtime_error.
    void encryptWith(const std::string& certificate);
    // Both return the port and throw std::runtime_error when it cannot be had. What they are given outlives this.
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
