#pragma once
#include "messages/casino/player.h"
#include "model/game_catalogue.h"
#include "model/notifications.h"
#include "model/player.h"
#include "model/tournament_players.h"
#include <map>

// A friend of the player.
struct KnownPlayer : PlayerRecord {
    std::map<int, int> gameLevels = {}; // by game id
    // Below 0, the friend has no level there, and levelIn() gives his level as a player.
    int gameLevel(int gameId) const
    {
        if (gameId < 0) // outside of games
            return -1;
        const auto played = gameLevels.find(gameId);
        return played == gameLevels.end() ? 0 : played->second;
    }
    int levelIn(int gameId) const { return gameLevel(gameId) < 0 ? playerLevel : gameLevel(gameId); }
};

// Everything that the client knows from the game server. The Preprocessor keeps it up to date.
struct Model {
    explicit Model(Loop& loop);
    ~Model();
    KnownPlayer* friendById(std::int64_t userId);
    Tournament* tournamentById(std::string_view id);

    Player player;
    GameCatalogue catalogue;
    Notifications notifications;
    std::vector<KnownPlayer> friends;
    std::vector<SystemMessage> systemMessages;
    std::vector<Tournament> tournaments;
    std::map<std::int64_t, TournamentPlayers> tournamentPlayers; // by the id of the tournament's instance
};
