#pragma once
#include "kit/click_button.h"
#include "lobby/lobby_games.h"

// Shows the order of the games as a word beside an arrow. A touch on either changes to the other order.
class SortingControl final : public Control {
public:
    SortingControl(Resources& resources, LobbyGames& games)
        : m_resources(resources)
        , m_games(games)
    {
    }

private:
    void build() override;
    void measure() override;
    void showOrder();

    Resources& m_resources;
    LobbyGames& m_games;
    std::array<Label*, 2> m_words{}; // by order
    ClickButton* m_arrow = nullptr;
};
