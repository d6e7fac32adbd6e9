#include "model/game_catalogue.h"
#include <algorithm>

GameInstance* Game::incompleteById(std::string_view instanceId)
{
    const auto found = std::find_if(
        m_incomplete.begin(), m_incomplete.end(), [&](const GameInstance& held) { return held.gameInstanceId == instanceId; });
    return found == m_incomplete.end() ? nullptr : &*found;
}

void Game::addIncomplete(GameInstance instance)
{
    if (!incompleteById(instance.gameInstanceId))
        m_incomplete.push_back(std::move(instance));
}

void Game::removeIncomplete(std::string_view instanceId)
{
    std::erase_if(m_incomplete, [&](const GameInstance& held) { return held.gameInstanceId == instanceId; });
}

Game& GameCatalogue::add(GameRecord record)
{
    auto* known = byId(record.id);
    if (!known)
        return *m_games.emplace_back(std::make_unique<Game>(std::move(record)));
    known->casinoContext = std::move(record.casinoContext);
    known->playerContext = std::move(record.playerContext);
    return *known;
}

Game* GameCatalogue::byId(int gameId) const
{
    for (const auto& game : m_games)
        if (game->id == gameId)
            return game.get();
    return nullptr;
}

std::vector<Game*> GameCatalogue::byType(GameType type) const
{
    std::vector<Game*> games;
    for (const auto& game : m_games)
        if (game->type == type)
            games.push_back(game.get());
    return games;
}

void GameCatalogue::removeIncomplete(std::string_view instanceId)
{
    for (const auto& game : m_games)
        game->removeIncomplete(instanceId);
}

void GameCatalogue::purgeIncomplete()
{
    m_areHandsListed = false;
    for (const auto& game : m_games)
        game->purgeIncomplete();
}
