#include "lobby/lobby_credits.h"
#include "core/log.h"
#include "core/numbers.h"
#include "link/transaction_handler.h"
#include "model/model.h"
#include "model/preprocessor.h"

LobbyCredits::LobbyCredits(Resources& resources)
    : m_resources(resources)
{
    resources.server.on(RECEIVED<LobbyUpdateEvent>, m_lifetime, [this] {
        m_failed.reset();
        dispatch(CHANGED);
    });
    resources.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [this] { dispatch(CHANGED); });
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
            if (m_failed && isEmpty)
                m_resources.server.dispatch(TransactionHandler::DOUBTED); // paid all the same: a new login brings the balance
            m_failed = reply.isSuccess || isEmpty ? std::nullopt : std::optional(gameId);
            const auto failure = reply.isRefused() && !isEmpty ? Answer::Refused : Answer::NothingCame;
            dispatch(ANSWERED, {gameId, reply.isSuccess ? Answer::Collected : failure});
            dispatch(CHANGED);
        });
    dispatch(CHANGED);
}
