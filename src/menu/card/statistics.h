#pragma once
#include "model/model.h"

// What a player card tells of one game. Amounts are in hundredths.
struct GameStatistics {
    int gameId;
    bool isPlayed = false; // or else there is nothing to tell
    double level = 0; // on the player's own card with the part that he has done of the next one
    std::int64_t biggestWin = 0, credits = 0, hands = 0, doubleUpWins = 0;
};

struct CardStatistics {
    std::vector<GameStatistics> poker, slots; // the most played first
};
// Of all games that are open, by what the server has sent of some of them. `isOwn`: they are those of the player who looks.
CardStatistics statisticsOf(const Model& model, const std::vector<PlayerCardGame>& records, bool isOwn);
