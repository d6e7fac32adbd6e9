#include "link/health_monitor.h"
#include "core/app_events.h"

namespace {
constexpr int HEARTBEAT_DELAY = 4000; // ms from an answer to the next heartbeat
constexpr int HEARTBEAT_TIMEOUT = 10000;
// How long a request may wait for its reply while heartbeats are answered: a busy server needs its time, but it may also have
// lost the request.
constexpr int REPLY_TIMEOUT = 60000;
constexpr int LIST_PAUSE = 5000; // ms until the unfinished hands are asked for again
constexpr int JUST_BACK = 1000; // ms in which an app that has come back hears that its link was closed meanwhile
constexpr int SESSION_LIFE = 60000; // ms that a session lasts without a link, as far as the client relies on it
}

HealthMonitor::HealthMonitor(ClientLink& link, Loop& loop, const AppInfo& app, Activation& activation)
    : m_loop(loop)
    , m_link(link)
    , m_activation(activation)
    , m_timer(loop)
    , m_listTimer(loop)
    , m_hasHeartbeat(app.form != FormFactor::Web)
    , m_endsWhenIdle(app.form == FormFactor::Web || link.serverLink.endsWhenIdle())
{
    link.transactionHandler.hold();
    link.transactionHandler.on(TransactionHandler::DOUBTED, m_lifetime, [this] { lose(Loss::Silent); });
    link.serverLink.on(ServerLink::PING_ANSWERED, m_lifetime, [this] { pingAnswered(); });
    link.serverLink.on(ServerLink::IDLE_WARNING, m_lifetime, [this] {
        m_log.info("TimeoutWarningEvent");
        m_connection.isIdle = m_endsWhenIdle;
    });
    link.serverLink.on(ServerLink::REQUESTED, m_lifetime, [this] { requested(); });
    link.serverLink.on(ServerLink::CLOSED, m_lifetime, [this] { closed(); });
    link.model.player.on(AppEvent::PLAYER_INCOMPLETE_GAMES, m_lifetime, [this] {
        if (!m_link.model.catalogue.areHandsListed()) // the list has failed, or a failed deal may have left a hand
            m_listTimer.once(LIST_PAUSE, [this] { listHands(); });
    });
    activation.on(
        Activation::STOPPED, m_lifetime,
        [this] {
            m_link.transactionHandler.pause();
            m_timer.stop();
        },
        Activation::CONNECTION_FIRST);
    activation.on(
        Activation::STARTED, m_lifetime, [this] { appReturned(); }, Activation::CONNECTION_FIRST);
}

void HealthMonitor::pingAnswered()
{
    m_timer.stop();
    m_connection.answeredAt = m_loop.clock().uptime();
    if (!m_connection.isUp || !m_activation.isRunning())
        return;
    auto& requests = m_link.transactionHandler;
    if (requests.giveUpAfter(REPLY_TIMEOUT))
        return lose(Loss::Silent); // The next login tells what has become of them.
    if ((m_hasHeartbeat || requests.isWaiting()) && !m_connection.isIdle)
        m_timer.once(HEARTBEAT_DELAY, [this] { ping(); });
}

void HealthMonitor::requested()
{
    m_connection.isIdle = false; // he plays on
    if (!m_timer.isRunning()) // there is no heartbeat, or it has stopped after the warning
        ping();
}

void HealthMonitor::closed()
{
    const auto now = m_loop.clock().uptime();
    // No timer runs while the device sleeps, so a heartbeat is long overdue then.
    const bool hasSlept = m_hasHeartbeat && now - m_connection.answeredAt > HEARTBEAT_DELAY + HEARTBEAT_TIMEOUT;
    if (m_connection.isIdle)
        lose(Loss::Idle);
    else if (hasSlept || now < m_justBackUntil)
        lose(Loss::Silent);
    else
        lose(Loss::Closed);
}

void HealthMonitor::appReturned()
{
    m_justBackUntil = m_loop.clock().uptime() + JUST_BACK;
    m_link.transactionHandler.resume();
    if (m_connection.isUp && m_link.serverLink.isConnected())
        ping();
    else
        lose(Loss::Silent);
}

std::string HealthMonitor::sessionToContinue() const
{
    return m_loop.clock().uptime() - m_lostAt < SESSION_LIFE ? m_session.value_or("") : "";
}

// Leaves the link open, since it may still bring a late reply until the next one is opened.
void HealthMonitor::lose(Loss loss)
{
    if (!m_connection.isUp || !m_activation.isRunning())
        return; // It is known already, or the return to the foreground will find it.
    stop();
    static constexpr std::string_view Losses[]{"silent", "closed", "idle"};
    m_log.info("the game server is lost ({loss})", {{"loss", Losses[int(loss)]}});
    dispatch(LOST, loss);
}

void HealthMonitor::ping()
{
    m_timer.once(HEARTBEAT_TIMEOUT, [this] { lose(Loss::Silent); });
    m_link.serverLink.ping();
}

void HealthMonitor::allowHeartbeatInPage()
{
    m_hasHeartbeat = true;
    if (m_connection.isUp)
        ping();
}

void HealthMonitor::start()
{
    const auto& session = m_link.model.player.session;
    const bool isSameSession = !m_session || m_session == session;
    m_session = session;
    m_connection = {.isUp = true, .answeredAt = m_loop.clock().uptime()};
    if (m_hasHeartbeat)
        ping();
    m_link.transactionHandler.release(isSameSession);
    listHands();
}

void HealthMonitor::stop()
{
    m_timer.stop();
    m_link.transactionHandler.hold();
    m_link.model.catalogue.setHandsListed(false);
    if (m_connection.isUp)
        m_lostAt = m_loop.clock().uptime();
    m_connection = {};
}

void HealthMonitor::reset()
{
    stop();
    m_session.reset();
    m_link.model.catalogue.purgeIncomplete();
    m_link.transactionHandler.giveUp(m_link.transactionHandler.takeOpenRequests());
}

// Asks which hands the player has left unfinished, here or on another device.
void HealthMonitor::listHands()
{
    if (m_connection.isUp && !m_link.model.catalogue.areHandsListed())
        m_link.transactionHandler.send(VPListGamesRequest{.complete = false});
}
