#pragma once
#include "core/app.h"
#include "core/events.h"
#include "core/loop.h"
#include "link/client_link.h"
#include "services/activation.h"

// Watches the link to the game server, and has requests wait while nobody is logged in.
class HealthMonitor final : public EventDispatcher {
public:
    enum class Loss {
        Silent, // no answer for a while, or the app has come back without a link: log in again at once
        Closed, // from the other side: the player is asked before he is logged in again, unless he is just coming back to the app
        Idle // the server has closed it because he did not play; only in a browser
    };
    static constexpr EventType<Loss> LOST{"lost"};

    HealthMonitor(ClientLink& link, Loop& loop, const AppInfo& app, Activation& activation);

    bool isConnected() const { return m_isConnected; }
    bool isWatching() const { return m_isWatching; } // from a login until the player leaves
    void fakeTimeout() { lose(Loss::Silent); }
    bool hasHeartbeat() const { return m_hasHeartbeat; }
    // A page has no heartbeat unless this is called: it would keep the server from ending the link of a player who is away.
    void allowHeartbeatInPage();

    // What follows is for the connection flow.
    // The player has left: all requests that wait get a failed reply.
    void reset();
    // The player may log in again: until then open requests wait. Only a spin or purchase that may have happened already gets a
    // failed reply.
    void holdRequests();
    void start(); // after each login
    // The game server's session, while it can go on: empty a minute after the link was lost.
    std::string sessionToContinue() const;

private:
    void sendHeartbeat();
    void ping(); // in a page only with a request: silence is noticed, and a player who is away still counts as idle
    void listUnfinishedGames();
    void stopTimers();
    void lose(Loss loss);
    void disconnect();

    Logger m_log{"HealthMonitor"};
    Lifetime m_lifetime;
    Loop& m_loop;
    ClientLink& m_link;
    Activation& m_activation;
    Timer m_heartbeat, m_watchdog;
    std::string m_session; // of the game server, whose unfinished games are known
    std::int64_t m_lostAt = 0; // as the next two in ms by the clock that does not jump
    std::int64_t m_answeredAt = 0; // a heartbeat
    std::int64_t m_returnsUntil = 0; // from the background
    bool m_isConnected = false;
    bool m_isWatching = false;
    bool m_isIdle = false; // the server has warned that it will close the link, and has been asked nothing since
    bool m_hasHeartbeat;
};
