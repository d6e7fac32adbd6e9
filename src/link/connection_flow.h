#pragma once
#include "core/loop.h"
#include "link/health_monitor.h"
#include "link/reconnect_prompt.h"
#include "link/token_refresh.h"
#include "services/account_records.h"
#include "services/identity.h"
#include "services/rest_client.h"
#include "services/settings.h"
#include <functional>
#include <optional>
#include <string>

// Takes the player from his choice of account to the game server, and back there whenever the link is lost. One login
// is a chain: over REST, which gives a token; to the router, which names the game server; and to that server.
class ConnectionFlow final {
public:
    using Done = std::function<void(bool success)>;
    struct Parts {
        Loop& loop;
        RestClient& rest;
        Identity& identity;
        Settings& settings;
        Activation& activation;
        ClientLink& link;
        HealthMonitor& monitor;
        ReconnectPrompt& prompt;
        AnalyticsData analytics; // what the client tells of itself
        std::string country, language; // of a new account
    };
    explicit ConnectionFlow(Parts parts);

    // With the account that the identity holds; the kind is one of AuthenticationType. Any login under way is dropped,
    // its callback too. `done` is called at most once: while a silent server keeps the reconnect prompt open, it waits.
    void connect(std::string_view kind, const Lifetime& owner, Done done);
    // The same account again.
    void reconnect();
    // Nobody plays any more, whatever is under way.
    void logOut();
    NewAccount newAccount() const; // with all that is the same for everybody on this device

private:
    enum class Step { Rest, Router, Silent, Refused }; // where a login has failed
    LoginRequest credentials() const;
    void logIn();
    void makeGuestAccount();
    void logInOverRest();
    void findServer();
    void connectToServer();
    void loggedIn();
    void failed(Step step);
    void end(bool success);
    void askPlayer(ReconnectPrompt::Reason reason);
    void lost(HealthMonitor::Loss loss);
    void disconnect();
    void upgradeGuest();
    void upgraded();

    Logger m_log{"ConnectionFlow"};
    Lifetime m_lifetime;
    Parts m_parts;
    TokenRefresh m_tokenRefresh;
    std::string m_kind;
    std::string m_clientSession; // goes with every login over REST of one account
    Done m_done;
    std::optional<Lifetime> m_chain; // of the login under way: answers to an older one find it ended
    Timer m_timer; // the time limit of a step, or the wait before the next attempt
    int m_attempts = 0; // that have failed
    bool m_hasLoggedIn = false; // since `connect`
    bool m_wasInterrupted = false; // by a stay in the background
};
