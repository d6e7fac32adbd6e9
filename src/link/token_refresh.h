#pragma once
#include "link/transaction_handler.h"
#include "services/activation.h"
#include "services/rest/rest_client.h"
#include <functional>
#include <optional>
#include <vector>

// Gets a new application token from the game server before the old one ends, and when a service refuses it.
class TokenRefresh {
public:
    // Calls `failed` when the server gives no token, so that only a new login helps.
    TokenRefresh(Loop& loop, RestClient& rest, TransactionHandler& server, Activation& activation, std::function<void()> failed);
    void schedule(); // after each login over REST
    void stop();

private:
    void refresh();
    void awaitNewToken(std::function<void()> done);
    void answerRefusedCalls();

    Logger m_log{"TokenRefresh"};
    Lifetime m_lifetime;
    RestClient& m_rest;
    TransactionHandler& m_server;
    Timer m_timer; // until the next refresh
    Timer m_patience; // until refused calls wait no longer for another token
    Timer m_pause; // until a refused call may ask for another token again
    std::function<void()> m_failed;
    std::optional<Lifetime> m_request; // the refresh under way; a new login or a log-out ends it
    std::vector<std::function<void()>> m_refusedCalls; // wait for another token
    // ms until the first refresh; a token that ends at once does not count. Later refreshes come at least as often, since the
    // server may expect that.
    std::optional<std::int64_t> m_firstDelay;
    bool m_isLoggedIn = false;
};
