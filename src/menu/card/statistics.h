#pragma once
#include "model/model.h"

// What a player card shows of one game. Amounts are in hundredths.
struct GameStatistics {
    int gameId;
    bool isPlayed = false; // false: there is nothing to show
    double level = 0; // the player's own card adds the part of the way to the next level
    std::int64_t biggestWin = 0, credits = 0, hands = 0, doubleUpWins = 0;
};

struct CardStatistics {
    std::vector<GameStatistics> poker, slots; // the most played first
};
// Returns the lines of all games that are open, with the records that the server has sent of some. `isOwn` tells whether they
// belong to the player who looks.
CardStatistics statisticsOf(const Model& model, const std::vector<PlayerCardGame>& records, bool isOwn);
