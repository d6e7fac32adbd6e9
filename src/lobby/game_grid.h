#pragma once
#include "kit/band.h"
#include "lobby/game_tile.h"
#include "lobby/lobby_arrow.h"
#include "lobby/sliding_columns.h"

// The band across the lobby with its games, two rows of them. A finger drags it from column to column, arrows turn it.
class GameGrid final : public Control {
public:
    GameGrid(Resources& resources, LobbyGames& games, Size size, GameTile::Choose choose);
    std::vector<Node*> coins(int gameId) const; // those in sight, of this game or of LobbyCredits::ALL_GAMES
    void refresh(); // the same games in the same places

private:
    void build() override;
    void addBand();
    void addList();
    void addArrows();
    void showArrows();

    Resources& m_resources;
    LobbyGames& m_games;
    GameTile::Choose m_choose;
    Band* m_band = nullptr;
    List* m_list = nullptr;
    LobbyArrow *m_left = nullptr, *m_right = nullptr;
};
