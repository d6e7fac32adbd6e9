#include "shelf/services/casino_analytics_target.h"
#include "services/analytics/client_actions.h"
#include <charconv>

// Returns 0 if the text is no number.
static int numberIn(const std::string& text)
{
    int number = 0;
    const auto* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, number);
    return read.ptr == end && read.ec == std::errc() ? number : 0;
}

void CasinoAnalyticsTarget::logEvent(const std::string& name, const Keys& keys)
{
    const auto action = static_cast<ClientAction>(numberIn(name));
    if (!keys)
        return m_actions.log(action);
    const auto gameId = keys->find("gameId");
    m_actions.log(action, gameId == keys->end() ? 0 : numberIn(gameId->second));
}
