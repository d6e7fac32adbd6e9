#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/resources.h"
#include <string>
#include <vector>

// One game that the lobby offers. What the player has reached in it can change, and is asked of the model each time.
struct LobbyGame {
    int id;
    std::string name; // English in all languages
};

// Knows which games the lobby offers, and in which order. It draws nothing, but tells when something has changed that the
// player sees of them.
class LobbyGames final : public EventDispatcher {
public:
    enum class Order { ByLevel, ByName };
    static constexpr EventType<> CHANGED{"changed"}; // the state of some games has changed
    static constexpr EventType<> SORTED{"sorted"}; // the games stand in another order

    explicit LobbyGames(Resources& resources);
    const std::vector<LobbyGame>& all() const { return m_games; }

    Order order() const { return m_order; }
    void setOrder(Order order); // also keeps the order in the settings

private:
    void listen();
    void sort();
    void sortIfByLevel();
    void forgetOldHolds();

    Logger m_log{"Lobby", "Games"};
    Resources& m_resources;
    Lifetime m_lifetime;
    std::vector<LobbyGame> m_games;
    Order m_order;
};
