#pragma once
#include "messages/engine/game.h"
#include <memory>

// One game of the server's catalogue, with the player's unfinished hands in it.
class Game final : public GameRecord {
public:
    explicit Game(GameRecord record)
        : GameRecord(std::move(record))
    {
    }
    const std::vector<GameInstance>& incomplete() const { return m_incomplete; } // in the order in which they came
    GameInstance* incompleteById(std::string_view instanceId);
    void addIncomplete(GameInstance instance); // one that is known already stays as it is
    void removeIncomplete(std::string_view instanceId);
    void purgeIncomplete() { m_incomplete.clear(); }

private:
    std::vector<GameInstance> m_incomplete;
};

// Grows with the logins and never forgets a game, so that pointers to games stay good.
class GameCatalogue final {
public:
    // A known game takes only the new casino and player data.
    Game& add(GameRecord record);
    Game* byId(int gameId) const; // null when the server does not have it
    std::vector<Game*> byType(GameType type) const;
    const std::vector<std::unique_ptr<Game>>& games() const { return m_games; }
    void removeIncomplete(std::string_view instanceId);
    void purgeIncomplete();
    // Whether the server has told which hands are unfinished. Before that, those that are known may not be all.
    bool areHandsListed() const { return m_areHandsListed; }
    void setHandsListed() { m_areHandsListed = true; }

private:
    std::vector<std::unique_ptr<Game>> m_games;
    bool m_areHandsListed = false;
};
