#include "menu/card/statistics.h"
#include "model/levels.h"
#include <algorithm>
#include <tuple>

namespace {
struct StatisticsLine {
    GameStatistics shown;
    const Game* game;
    const PlayerCardGame* record; // null: the player has not played this game
    bool isNew = false; // the game is new to the player who uses the app

    // The line with the lower value stands higher. Among games of the same level, new ones come last. Then the part of the
    // way to the next level decides, then the credits. "~" turns their order around as "-" does, but has no overflow.
    auto place() const
    {
        return std::tuple(
            !record, record ? -std::int64_t{record->gameLevel} : 0, isNew, isNew ? 0 : -shown.level, ~shown.credits, game->id);
    }
};

StatisticsLine lineOf(const Game& game, const PlayerCardGame* record, bool isOwn)
{
    StatisticsLine line{{.gameId = game.id}, &game, record};
    if (!record)
        return line;
    const auto* data = isOwn && game.playerContext ? &*game.playerContext : nullptr;
    const auto known = [](std::int64_t value) { return std::max<std::int64_t>(value, 0); }; // -1: the record has no such value
    line.isNew = data && data->isNew;
    // The mark "new" is kept up to date for poker only, so a slots game that bears it may have been played.
    line.shown.isPlayed = record->gameLevel > 0 && (!line.isNew || game.type != GameType::VideoPoker);
    line.shown.level = data && !line.isNew ? levelOf(*data) : double(known(record->gameLevel));
    line.shown.hasPart = data && !line.isNew;
    line.shown.biggestWin = known(record->biggestWin);
    line.shown.credits = record->credits; // every record has these
    line.shown.hands = known(record->games);
    line.shown.doubleUpWins = known(record->doubleUpWins);
    return line;
}
}

CardStatistics statisticsOf(const Model& model, const std::vector<PlayerCardGame>& records, bool isOwn)
{
    std::vector<StatisticsLine> lines;
    for (const auto& game : model.catalogue.games()) {
        const auto record = std::find_if(
            records.begin(), records.end(), [&](const PlayerCardGame& candidate) { return candidate.gameId == game->id; });
        const bool isComing = game->casinoContext && game->casinoContext->comingSoon;
        if (game->enabled && (record != records.end() || !isComing))
            lines.push_back(lineOf(*game, record == records.end() ? nullptr : &*record, isOwn));
    }
    std::sort(lines.begin(), lines.end(), [](const StatisticsLine& a, const StatisticsLine& b) { return a.place() < b.place(); });
    CardStatistics statistics;
    for (const auto& line : lines)
        (line.game->type == GameType::VideoPoker ? statistics.poker : statistics.slots).push_back(line.shown);
    return statistics;
}
