#pragma once
#include "wire/record.h"

// Experience, levels, and what they bring.
namespace practice {
// Level n begins at step * n * (n - 1) points and pays award * n.
struct LevelScale {
    Long step, award;

    Long start(int level) const { return step * level * (level - 1); }
    Longs bounds(int level) const { return {start(level), start(level + 1)}; }
    int levelAt(Long experience) const;
    Long awards(int from, int to) const; // for all levels after `from`
};
inline constexpr LevelScale PLAYER_LEVELS{250, 10000}, GAME_LEVELS{100, 2500};
inline constexpr int HIGHEST_LEVEL = 1'000'000; // keeps experience far inside 64 bits

Longs betsAt(int playerLevel); // ascending; clients promise the bonus for the last one, so it is at least BONUS_BET
inline constexpr Integer BONUS_BET = 10000; // bets from here on win the bonus in every game
inline Long lobbyCredits(int gameLevel) // what a game brings in the lobby every ServerSettings::lobbySeconds
{
    return 4500 + 500 * Long{gameLevel};
}
// Both are the highest level of the player in any game, before and after a hand.
bool bringsTheme(int highestBefore, int highestNow);
}
