#include "practice/game/progress.h"
#include "messages/casino/events.h"
#include "practice/rules/levels.h"

namespace practice {
Progress::Progress(PlayerRow& player, Standing& standing, Long playerPoints, Long gamePoints)
    : game(standing.game)
    , playerFrom(PLAYER_LEVELS.levelAt(player.experience))
    , gameFrom(GAME_LEVELS.levelAt(standing.experience))
{
    playerExperience = player.experience += playerPoints;
    gameExperience = standing.experience += gamePoints;
    playerTo = PLAYER_LEVELS.levelAt(playerExperience);
    gameTo = GAME_LEVELS.levelAt(gameExperience);
    player.earn(PLAYER_LEVELS.awards(playerFrom, playerTo) + GAME_LEVELS.awards(gameFrom, gameTo));
    balance = player.balance;
}

MetaGameDataUpdate Progress::record(Session& session) const
{
    MetaGameDataUpdate update;
    update.playerExperience = playerExperience;
    update.gameExperience = gameExperience;
    update.gameId = game;
    if (playerTo > playerFrom) {
        update.playerLevel = playerTo;
        update.credits = PLAYER_LEVELS.awards(playerFrom, playerTo);
        update.playerLevelThresholds = PLAYER_LEVELS.bounds(playerTo);
        update.vpBetMultipliers = newBets(session, playerTo);
    }
    if (gameTo > gameFrom) {
        update.gameLevel = gameTo;
        update.gameCoins = GAME_LEVELS.awards(gameFrom, gameTo);
        update.harvest = lobbyCredits(gameTo);
        update.gameLevelThresholds = GAME_LEVELS.bounds(gameTo);
    }
    return update;
}

void Progress::tell(Sessions& sessions, Session& session) const
{
    const auto update = record(session);
    if (playerTo > playerFrom) {
        PlayerLevelUpEvent event;
        event.credits = update.credits;
        event.playerLevel = playerTo;
        event.playerLevelThresholds = update.playerLevelThresholds;
        event.vpBetMultipliers = update.vpBetMultipliers;
        event.playerExperience = playerExperience;
        sessions.tell(session, event);
    }
    if (gameTo > gameFrom) {
        GameLevelUpEvent event;
        event.credits = update.gameCoins;
        event.gameLevel = gameTo;
        event.gameId = game;
        event.harvest = update.harvest;
        event.gameLevelThresholds = update.gameLevelThresholds;
        sessions.tell(session, event);
    }
    PlayerUpdatedEvent event;
    event.credits = balance; // sets the sum right: after a new login, the client has counted the awards twice
    event.gameId = game;
    event.gameExperience = gameExperience;
    event.playerExperience = playerExperience;
    sessions.tell(session, event);
}

Longs newBets(Session& session, int playerLevel)
{
    auto bets = betsAt(playerLevel);
    bets.erase(bets.begin(), bets.begin() + static_cast<std::ptrdiff_t>(std::min(bets.size(), session.knownBets)));
    session.knownBets += bets.size();
    return bets;
}
}
