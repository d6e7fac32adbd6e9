#include "services/health_monitor.h"
#include "core/app_events.h"

namespace {
constexpr int HEARTBEAT_DELAY = 4000; // ms from an answer to the next heartbeat
constexpr int HEARTBEAT_TIMEOUT = 10000;
constexpr int SESSION_LIFE = 60000; // ms that a session lasts without a link, as far as the client relies on it
}

HealthMonitor::HealthMonitor(GameServer& server, Loop& loop, const AppInfo& app, Activation& activation)
    : m_loop(loop)
    , m_server(server)
    , m_activation(activation)
    , m_heartbeat(loop)
    , m_watchdog(loop)
    , m_hasHeartbeat(app.form != FormFactor::Web)
{
    server.transactions.hold();
    server.link.on(ServerLink::PING_ANSWERED, m_lifetime, [this] {
        m_watchdog.stop();
        if (m_isConnected && m_isWatching && !m_isIdle && m_activation.isRunning())
            m_heartbeat.once(HEARTBEAT_DELAY, [this] { sendHeartbeat(); });
    });
    server.link.on(ServerLink::IDLE_WARNING, m_lifetime, [this] { m_isIdle = !m_hasHeartbeat; });
    server.link.on(ServerLink::CLOSED, m_lifetime, [this] { lose(m_isIdle ? Loss::Idle : Loss::Closed); });

    activation.on(
        Activation::STOPPED, m_lifetime,
        [this] {
            m_server.transactions.pause();
            stopTimers();
        },
        Activation::CONNECTION_FIRST);
    activation.on(
        Activation::STARTED, m_lifetime,
        [this] {
            m_server.transactions.resume();
            if (m_isConnected && m_server.link.isConnected())
                sendHeartbeat();
            else
                lose(Loss::Silent);
        },
        Activation::CONNECTION_FIRST);
}

void HealthMonitor::disconnect()
{
    m_server.transactions.hold();
    if (std::exchange(m_isConnected, false))
        m_lostAt = m_loop.clock().sinceEpoch();
}

std::string HealthMonitor::sessionToContinue() const
{
    return m_loop.clock().sinceEpoch() - m_lostAt < SESSION_LIFE ? m_session : "";
}

void HealthMonitor::stopTimers()
{
    m_heartbeat.stop();
    m_watchdog.stop();
}

// The link may still stand, and bring a late reply: what is open is taken from it only when the next login begins.
void HealthMonitor::lose(Loss loss)
{
    stopTimers();
    if (!m_isWatching || !m_activation.isRunning())
        return; // the return to the foreground deals with it
    if (loss != Loss::Silent && !m_isConnected)
        return; // known already
    disconnect();
    m_log.info("the game server is lost ({loss})", {{"loss", int(loss)}});
    dispatch(LOST, loss);
}

void HealthMonitor::sendHeartbeat()
{
    if (!m_hasHeartbeat)
        return;
    stopTimers();
    m_watchdog.once(HEARTBEAT_TIMEOUT, [this] { lose(Loss::Silent); });
    m_server.link.ping();
}

void HealthMonitor::allowHeartbeatInPage()
{
    m_hasHeartbeat = true;
    if (m_isConnected)
        sendHeartbeat();
}

void HealthMonitor::reset()
{
    holdRequests();
    m_isWatching = false;
    m_session.clear();
    m_server.model.catalogue.purgeIncomplete();
    m_server.transactions.giveUp(m_server.transactions.takeOpenRequests());
}

void HealthMonitor::holdRequests()
{
    stopTimers();
    disconnect();
    for (auto& request : m_server.transactions.takeOpenRequests())
        m_server.transactions.send(std::move(request));
}

void HealthMonitor::start()
{
    m_isConnected = m_isWatching = true;
    m_isIdle = false;
    m_server.transactions.release();
    sendHeartbeat();
    if (m_session != m_server.model.player.session)
        listUnfinishedGames();
}

// A new session has to ask which hands the old one has left.
void HealthMonitor::listUnfinishedGames()
{
    m_session = m_server.model.player.session;
    m_server.model.catalogue.purgeIncomplete();
    m_server.transactions.send(VPListGamesRequest{.complete = false}, m_lifetime,
        [this](const auto&) { m_server.model.player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES); });
}
