#include "link/token_refresh.h"
#include "messages/casino/requests.h"
#include <algorithm>

namespace {
constexpr std::int64_t MARGIN = 60000; // ms before the token's end
constexpr std::int64_t SHORTEST = 1000; // ms from one refresh to the next
constexpr std::int64_t TOKEN_PATIENCE = 5000; // ms that a call with a refused token waits for another one
constexpr std::int64_t PAUSE = 60000; // ms: a service that refuses every token must not have the server make new ones without end
}

TokenRefresh::TokenRefresh(
    Loop& loop, RestClient& rest, TransactionHandler& server, Activation& activation, std::function<void()> failed)
    : m_rest(rest)
    , m_server(server)
    , m_timer(loop)
    , m_patience(loop)
    , m_pause(loop)
    , m_failed(std::move(failed))
{
    rest.setRenewal(m_lifetime.bind([this](std::function<void()> done) { awaitNewToken(std::move(done)); }));
    server.on(TransactionHandler::HELD, m_lifetime, [this] { answerRefusedCalls(); });
    activation.on(Activation::STOPPED, m_lifetime, [this] { m_timer.stop(); });
    activation.on(Activation::STARTED, m_lifetime, [this] {
        if (m_isLoggedIn)
            schedule();
    });
}

void TokenRefresh::schedule()
{
    const auto delay = std::max(m_rest.applicationTokenLeft() - MARGIN, SHORTEST);
    if (!m_firstDelay && delay > SHORTEST)
        m_firstDelay = delay;
    m_request.reset();
    m_isLoggedIn = true;
    m_timer.once(std::min(delay, m_firstDelay.value_or(delay)), [this] { refresh(); });
}

void TokenRefresh::stop()
{
    m_timer.stop();
    m_request.reset();
    m_isLoggedIn = false;
}

void TokenRefresh::refresh()
{
    m_request.emplace();
    m_server.send(RefreshTokenRequest{}, *m_request, [this](const RefreshTokenResponse& reply) {
        if (reply.isSuccess) {
            m_log.debug("token refresh success");
            m_rest.setApplicationToken(reply.applicationToken, reply.timeToLive);
            schedule();
        } else {
            m_log.info("unable to refresh token, generating new one...");
            m_failed();
        }
        answerRefusedCalls();
    });
}

// Gets another token for a call whose token was refused. Without a link only the next login brings one, and the call does not
// wait for that.
void TokenRefresh::awaitNewToken(std::function<void()> done)
{
    m_refusedCalls.push_back(std::move(done));
    if (m_refusedCalls.size() > 1)
        return; // one new token serves all calls
    if (!m_isLoggedIn || m_server.isHeld() || m_pause.isRunning())
        return answerRefusedCalls();
    m_pause.once(PAUSE, [] {});
    m_patience.once(TOKEN_PATIENCE, [this] { answerRefusedCalls(); });
    refresh();
}

void TokenRefresh::answerRefusedCalls()
{
    m_patience.stop();
    for (const auto& done : std::exchange(m_refusedCalls, {}))
        done();
}
