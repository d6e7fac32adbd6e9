#include "model/levels.h"

namespace {
double levelWithPart(int level, std::int64_t experience, const std::vector<std::int64_t>& thresholds)
{
    static const Logger log("LevelUtil");
    if (thresholds.size() < 2) {
        log.error("Cannot calculate level percent, there are {count} thresholds", {{"count", thresholds.size()}});
        return level;
    }
    const double from = double(thresholds.end()[-2]), to = double(thresholds.back());
    if (from == to) // the division below would be by 0
        return level;
    const double part = (double(experience) - from) / (to - from);
    if (part < 0 || part >= 1)
        log.warn("Calculations must be wrong, level percent is {percent}. Exp is {xp} and thresholds are {from} and {to}.",
            {{"percent", part}, {"xp", experience}, {"from", from}, {"to", to}});
    return level + std::clamp(part, 0.0, 0.999);
}
}

double levelOf(const Player& player)
{
    return levelWithPart(player.playerLevel(), player.playerExperience(), player.playerLevelThresholds);
}

double levelOf(const GamePlayerData& game)
{
    return levelWithPart(game.gameLevel, game.gameExperience, game.gameLevelThresholds);
}
