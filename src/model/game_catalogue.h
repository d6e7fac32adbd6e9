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
    void addIncomplete(GameInstance instance); // does nothing if the hand is known already
    void removeIncomplete(std::string_view instanceId);
    void purgeIncomplete() { m_incomplete.clear(); }

private:
    std::vector<GameInstance> m_incomplete;
};

// Logins add games to the catalogue. No game is ever removed, so that pointers to games stay valid.
class GameCatalogue final {
public:
    // Adds a game. If it is known already, only its casino data and its player data are replaced; GameToggledEvent changes
    // `enabled`.
    Game& add(GameRecord record);
    Game* byId(int gameId) const; // null if the server does not have it
    std::vector<Game*> byType(GameType type) const;
    const std::vector<std::unique_ptr<Game>>& games() const { return m_games; }
    void removeIncomplete(std::string_view instanceId);
    void purgeIncomplete();
    // Whether the unfinished hands here are those that the server has. They may differ after the link was lost or a deal has
    // failed, until the server has listed them again.
    bool areHandsListed() const { return m_areHandsListed; }
    void setHandsListed(bool listed) { m_areHandsListed = listed; }

private:
    std::vector<std::unique_ptr<Game>> m_games;
    bool m_areHandsListed = false;
};
