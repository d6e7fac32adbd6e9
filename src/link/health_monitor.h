#pragma once
#include "core/app.h"
#include "core/events.h"
#include "core/loop.h"
#include "link/client_link.h"
#include "services/activation.h"
#include <optional>

// Watches the link to the game server, and has requests wait while nobody is logged in.
class HealthMonitor final : public EventDispatcher {
public:
    enum class Loss {
        Silent, // no answer for a while, or the app has just come back and has no link: log in again at once
        Closed, // from the other side: the player is asked before he is logged in again
        Idle // the server has closed the link because the player did nothing; only in a browser
    };
    static constexpr EventType<Loss> LOST{"lost"};

    HealthMonitor(ClientLink& link, Loop& loop, const AppInfo& app, Activation& activation);

    bool isConnected() const { return m_connection.isUp; }
    bool hasSession() const { return m_session.has_value(); } // from a login until the player leaves
    void fakeTimeout() { lose(Loss::Silent); }
    bool hasHeartbeat() const { return m_hasHeartbeat; }
    // A page has no heartbeat unless this is called: with one, the server would not end the link of a player who is away.
    void allowHeartbeatInPage();

    // What follows is for the connection flow.
    void start(); // after each login
    void stop(); // There is no link: requests wait until the next start().
    void reset(); // The player has left: all requests that wait get a failed reply.
    // The game server's session, while it can go on: empty a minute after the link was lost.
    std::string sessionToContinue() const;

private:
    void pingAnswered();
    void requested();
    void closed();
    void appReturned(); // from the background
    // A page pings only along with a request, until that is answered, and when the player comes back to it. So a silent server is
    // noticed, and a player who is away still counts as idle.
    void ping();
    void listHands();
    void lose(Loss loss);

    // From a login to the loss of the link; all zero while there is none.
    struct Connection {
        bool isUp = false;
        std::int64_t answeredAt = 0; // when the login or the last heartbeat was answered
        bool isIdle = false; // the server has warned that it will close the link, and has been asked nothing since
    };

    Logger m_log{"HealthMonitor"};
    Lifetime m_lifetime;
    Loop& m_loop;
    ClientLink& m_link;
    Activation& m_activation;
    Timer m_timer; // until the next heartbeat, or until the server counts as silent
    Timer m_listTimer; // until the unfinished hands are asked for again
    Connection m_connection;
    std::optional<std::string> m_session; // the game server's
    // All times are milliseconds by the clock that does not jump.
    std::int64_t m_lostAt = 0;
    std::int64_t m_justBackUntil = 0; // up to then, the app counts as just back from the background
    bool m_hasHeartbeat;
    const bool m_endsWhenIdle; // In a browser the server ends the link of a player who does nothing. A test's page counts, too.
};
