#pragma once
#include "controls/list.h"
#include "kit/coins.h"
#include "kit/text_box.h"
#include "lobby/game_icon.h"
#include "lobby/lobby_games.h"

// A game in the lobby: its icon, the player's level in it, and the credits that wait there. A tap chooses it.
class GameTile final : public ListItem {
public:
    static TileShape shape(const Resources& resources);
    static Size size(const Resources& resources);

    using Choose = std::function<void(int gameId)>;
    GameTile(Resources& resources, const std::vector<LobbyGame>& games, Choose choose)
        : m_resources(resources)
        , m_games(games)
        , m_choose(std::move(choose))
    {
    }
    void show(std::size_t index) override;
    void setPressed(bool pressed) override;
    bool tapped() override;

    void setLit(bool lit) { m_icon->setLit(lit); }
    int gameId() const { return m_gameId; }
    Node* coin() const { return m_coin->isVisible() ? m_coin : nullptr; } // null: no credits wait there

private:
    void build() override;
    void addPlate();
    void placeLevel();

    Resources& m_resources;
    const std::vector<LobbyGame>& m_games;
    Choose m_choose;
    const TileShape m_shape{shape(m_resources)};
    int m_gameId = 0;
    GameIcon* m_icon = nullptr;
    Node* m_plate = nullptr; // lies under the level, with a star at its left
    TextBox* m_level = nullptr;
    AmountCoin* m_coin = nullptr;
};
