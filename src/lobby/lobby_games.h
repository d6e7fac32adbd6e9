#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/resources.h"
#include <string>
#include <vector>

// One game as the lobby offers it. What the player has in it is asked of the model each time, for it changes.
struct LobbyGame {
    int id;
    std::string name; // in his language
};

// Which games the lobby offers, and in which order. Draws nothing, but tells when what the player sees of them has changed.
class LobbyGames final : public EventDispatcher {
public:
    enum class Order { ByLevel, ByName };
    static constexpr EventType<> CHANGED{"changed"}; // the state of some games
    static constexpr EventType<> SORTED{"sorted"}; // they have other places now

    explicit LobbyGames(Resources& resources);
    const std::vector<LobbyGame>& all() const { return m_games; }

    Order order() const { return m_order; }
    void setOrder(Order order); // also for the next time

private:
    void listen();
    void sort();
    void sortByLevel();
    void forgetOldHolds();

    Logger m_log{"Lobby", "Games"};
    Resources& m_resources;
    Lifetime m_lifetime;
    std::vector<LobbyGame> m_games;
    Order m_order;
};
