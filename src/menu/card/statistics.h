#pragma once
#include "model/model.h"

// What a player card shows of one game. Amounts are in hundredths.
struct GameStatistics {
    int gameId;
    bool isPlayed = false; // false: there is nothing to show
    double level = 0; // the player's own card adds the part of the way to the next level
    bool hasPart = false; // whether `level` has that part
    std::int64_t biggestWin = 0, credits = 0, hands = 0, doubleUpWins = 0; // `credits` are all that the player has won
};

struct CardStatistics {
    std::vector<GameStatistics> poker, slots; // the highest level first
};
// Returns a line for each game that is enabled, with the record that the server may have sent of this game. `isOwn` tells
// whether the records are those of the player who uses the app.
CardStatistics statisticsOf(const Model& model, const std::vector<PlayerCardGame>& records, bool isOwn);
