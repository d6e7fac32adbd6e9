#pragma once
#include "kit/band.h"
#include "lobby/game_tile.h"
#include "lobby/lobby_arrow.h"
#include "lobby/page_dots.h"
#include "lobby/sliding_columns.h"
#include "lobby/tile_light.h"

// The band with two rows of games across the lobby. A finger drags it from column to column, and arrows move it, too. In a web
// page there are dots in place of arrows, and the game under the pointer glows.
class GameGrid final : public Control {
public:
    static constexpr int ROWS = 2, COLUMNS = 3; // how many are visible at a time
    GameGrid(Resources& resources, LobbyGames& games, Size size, GameTile::Choose choose);
    std::vector<Node*> coins(int gameId) const; // the visible coins of this game or of LobbyCredits::ALL_GAMES
    void refresh(); // shows the games anew, in the same places

private:
    void build() override;
    void addBand();
    void addList();
    std::unique_ptr<ListItem> makeTile();
    void addArrows();
    void showArrows();

    Resources& m_resources;
    LobbyGames& m_games;
    GameTile::Choose m_choose;
    const bool m_isInPage;
    Band* m_band = nullptr;
    List* m_list = nullptr;
    std::optional<TileLight> m_light;
    LobbyArrow *m_left = nullptr, *m_right = nullptr;
};
