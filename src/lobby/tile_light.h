#pragma once
#include "lobby/game_tile.h"

// Which of the games glows in a page: the one under the pointer. From there the arrow keys lead on, and the space bar opens it.
class TileLight final {
public:
    TileLight(Resources& resources, const LobbyGames& games, List& list, GameTile::Choose choose);
    void follow(GameTile& tile); // as the pointer comes and goes
    void show(); // the games may have other places now

private:
    void light(int gameId);
    void press(int key);
    void moveTo(int index);

    static constexpr int NONE = 0;
    const LobbyGames& m_games;
    List& m_list;
    GameTile::Choose m_choose;
    int m_gameId = NONE;
    bool m_leads = false; // the page turns since the light went there
};
