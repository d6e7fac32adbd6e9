#include "link/token_refresh.h"
#include "messages/casino/requests.h"
#include <algorithm>

namespace {
constexpr std::int64_t MARGIN = 60000; // ms before the token's end
constexpr std::int64_t SHORTEST = 1000;
}

TokenRefresh::TokenRefresh(
    Loop& loop, RestClient& rest, TransactionHandler& server, Activation& activation, std::function<void()> failed)
    : m_rest(rest)
    , m_server(server)
    , m_timer(loop)
    , m_failed(std::move(failed))
{
    activation.on(Activation::STOPPED, m_lifetime, [this] { m_timer.stop(); });
    activation.on(Activation::STARTED, m_lifetime, [this] {
        if (m_isWanted)
            schedule();
    });
}

void TokenRefresh::schedule()
{
    const auto left = std::max(m_rest.applicationTokenLeft() - MARGIN, SHORTEST);
    if (m_longest == 0 && left > SHORTEST)
        m_longest = left;
    m_request.reset();
    m_isWanted = true;
    m_timer.once(m_longest > 0 ? std::min(left, m_longest) : left, [this] { refresh(); });
}

void TokenRefresh::stop()
{
    m_timer.stop();
    m_request.reset();
    m_isWanted = false;
}

void TokenRefresh::refresh()
{
    m_request.emplace();
    m_server.send(RefreshTokenRequest{}, *m_request, [this](const RefreshTokenResponse& reply) {
        if (!reply.isSuccess)
            return m_failed();
        m_rest.setApplicationToken(reply.applicationToken, reply.timeToLive);
        schedule();
    });
}
