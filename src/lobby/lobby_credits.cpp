#include "lobby/lobby_credits.h"
#include "core/log.h"
#include "core/numbers.h"
#include "link/transaction_handler.h"
#include "model/model.h"
#include "model/preprocessor.h"

LobbyCredits::LobbyCredits(Resources& resources)
    : m_resources(resources)
{
    const auto renew = [this] {
        m_refused.reset();
        dispatch(CHANGED);
    };
    resources.server.on(RECEIVED<LobbyUpdateEvent>, m_lifetime, renew);
    resources.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, renew);
}

std::int64_t LobbyCredits::waiting(int gameId) const
{
    std::int64_t credits = 0;
    for (const auto* game : m_resources.model.catalogue.byType(GameType::VideoPoker))
        if (game->playerContext && (gameId == ALL_GAMES || game->id == gameId))
            credits = cappedSum(credits, game->playerContext->credits);
    return credits;
}

std::int64_t LobbyCredits::secondsToNext() const
{
    return m_resources.model.player.secondsToCoins();
}

void LobbyCredits::collect(int gameId)
{
    if (m_isCollecting)
        return;
    m_isCollecting = true;
    Logger("Lobby").info("Harvest {num} credits for: {id}",
        {{"num", waiting(gameId)}, {"id", gameId == ALL_GAMES ? "all" : std::to_string(gameId)}});
    m_resources.server.send(HarvestLobbyCreditsRequest{.gameId = gameId, .gameType = int(GameType::VideoPoker)}, m_lifetime,
        [this, gameId](const HarvestLobbyCreditsResponse& reply) {
            m_isCollecting = false;
            const bool isEmpty = reply.errodCode == CGPError::NoCoinsAvailableToHarvest;
            const bool isRefused = reply.isRefused() && !isEmpty;
            if (m_refused && isEmpty)
                m_resources.server.dispatch(TransactionHandler::DOUBTED); // They were paid in spite of the refusal.
            m_refused = isRefused ? std::optional(gameId) : std::nullopt;
            const auto failure = isRefused ? Answer::Refused : Answer::NothingThere;
            dispatch(ANSWERED, {gameId, reply.isSuccess ? Answer::Collected : failure});
            dispatch(CHANGED);
        });
    dispatch(CHANGED);
}
