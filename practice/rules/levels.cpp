#include "practice/rules/levels.h"
#include <cmath>

namespace practice {
int LevelScale::levelAt(Long experience) const
{
    // Solves start(level) == experience. Rounding can make the result a level too high or too low.
    auto level = static_cast<int>((1 + std::sqrt(1 + 4 * static_cast<double>(experience) / static_cast<double>(step))) / 2);
    while (level > 1 && start(level) > experience)
        --level;
    while (start(level + 1) <= experience)
        ++level;
    return level;
}

Long LevelScale::awards(int from, int to) const
{
    Long sum = 0;
    for (int level = from + 1; level <= to; ++level)
        sum += award * level;
    return sum;
}

Longs betsAt(int playerLevel)
{
    Longs bets{100, 500, 1000, 2500, 5000, 10000};
    for (const auto& [level, bet] : {std::pair{5, Long{25000}}, {10, Long{50000}}, {20, Long{100000}}})
        if (playerLevel >= level)
            bets.push_back(bet);
    return bets;
}

bool bringsTheme(int highestBefore, int highestNow)
{
    for (int level = highestBefore + 1; level <= highestNow; ++level) {
        const int step = level <= 50 ? 10 : 25; // levels from one theme to the next
        if (level % step == 0)
            return true;
    }
    return false;
}
}
