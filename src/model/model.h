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
};

// All that the client knows from the game server. Only the preprocessor writes what comes from there.
struct Model {
    explicit Model(Loop& loop)
        : player(loop)
    {
    }
    KnownPlayer* friendById(std::int64_t userId)
    {
        for (auto& known : friends)
            if (known.userId == userId)
                return &known;
        return nullptr;
    }
    Tournament* tournamentById(std::string_view id)
    {
        for (auto& tournament : tournaments)
            if (tournament.tournamentId == id)
                return &tournament;
        return nullptr;
    }

    Player player;
    GameCatalogue catalogue;
    Notifications notifications;
    std::vector<KnownPlayer> friends;
    std::vector<SystemMessage> systemMessages;
    std::vector<Tournament> tournaments;
    std::map<std::int64_t, TournamentPlayers> tournamentPlayers; // by the id of the instance
};
