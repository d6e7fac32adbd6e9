#pragma once
#include "link/transaction_handler.h"
#include "messages/engine/login.h"
#include "model/player.h"

// Connects to the game server and logs in.
class ConnectionHandler final {
public:
    static constexpr std::string_view CLOSED = "ConnectionClosed";
    // The error is the server's reason, or CLOSED, "ConnectionFailed" or "UnreadableAnswer".
    using Callback = std::function<void(Result<>)>;

    ConnectionHandler(ServerLink& link, TransactionHandler& transactions, Player& player);

    void setServers(std::vector<ServerAddress> servers); // at least one; each login tries them in turn
    // Opens a new connection each time, and forgets a login that is still under way. While the server says nothing, the callback
    // is not called: callers have to limit the time.
    void login(AuthRequest request, const Lifetime& owner, Callback callback);
    void close();

private:
    void opened(bool success);
    void finish(Result<> result);

    Logger m_log{"ConnectionHandler"};
    Lifetime m_lifetime;
    ServerLink& m_link;
    TransactionHandler& m_transactions;
    Player& m_player;
    std::vector<ServerAddress> m_servers{ServerAddress()}; // until setServers(), one without a name, which cannot be reached
    std::size_t m_current = 0; // the server that the login tries
    AuthRequest m_request;
    Callback m_callback; // while a login is under way
};
