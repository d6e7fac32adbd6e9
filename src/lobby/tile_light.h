#pragma once
#include "lobby/game_tile.h"

// In a web page, lets the game under the pointer glow. The arrow keys move the light to other games, and the space bar opens
// the game that glows.
class TileLight final {
public:
    TileLight(Resources& resources, const LobbyGames& games, List& list, GameTile::Choose choose);
    void follow(GameTile& tile); // lights the tile while the pointer is over it
    void show(); // lights the right tile again, after the games may have moved

private:
    void light(int gameId);
    void press(int key);
    void moveTo(int index);

    static constexpr int NONE = 0;
    const LobbyGames& m_games;
    List& m_list;
    GameTile::Choose m_choose;
    int m_gameId = NONE;
    bool m_scrollsForKeys = false; // the games are sliding because the keys have moved the light
};
