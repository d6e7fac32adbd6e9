#include "services/analytics/client_actions.h"
#include "core/log.h"

namespace {
struct ClientActionRecord {
    int actionCode = 0, applicationId = 0;
    std::optional<int> gameId;
    std::optional<WrappedId> accountSessionId;
    std::string path() const { return "/loggingService/v1/clientActions"; }
    static constexpr auto fields()
    {
        using C = ClientActionRecord;
        return std::tuple{field("actionCode", &C::actionCode), field("applicationId", &C::applicationId),
            field("gameId", &C::gameId, Written::WhenSet), field("accountSessionId", &C::accountSessionId, Written::WhenSet)};
    }
};
}

void ClientActions::log(ClientAction action, int gameId)
{
    ClientActionRecord record{static_cast<int>(action), m_app.applicationId()};
    if (gameId != Resources::NOT_IN_GAME)
        record.gameId = gameId;
    if (const auto& session = m_rest.session().id; !session.empty())
        record.accountSessionId = WrappedId{session};
    Logger("Analytics", "CasinoTarget").info("log analytics event: {event}", {{"event", record.actionCode}});
    m_rest.create(record, m_lifetime, [](const auto&) {});
}
