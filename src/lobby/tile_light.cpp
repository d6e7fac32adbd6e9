#include "lobby/tile_light.h"
#include "kit/keys.h"
#include "lobby/game_grid.h"

TileLight::TileLight(Resources& resources, const LobbyGames& games, List& list, GameTile::Choose choose)
    : m_games(games)
    , m_list(list)
    , m_choose(std::move(choose))
{
    resources.keys.on(list, [this](const KeyEvent& event) { press(event.code); });
    auto& scroller = list.scroller();
    scroller.on(SCROLL_START, list.lifetime(), [this] {
        if (!m_scrollsForKeys)
            light(NONE);
    });
    scroller.on(SCROLL_END, list.lifetime(), [this] { m_scrollsForKeys = false; });
}

void TileLight::follow(GameTile& tile)
{
    tile.on(TOUCH, tile.lifetime(), [this, &tile](const TouchEvent& event) {
        if (event.find(TouchPhase::Hover)) // a finger lights nothing
            light(tile.gameId());
        else if (event.touches.empty() && m_gameId == tile.gameId()) // the keys may have moved the light to another game
            light(NONE);
    });
}

void TileLight::light(int gameId)
{
    if (std::exchange(m_gameId, gameId) != gameId)
        show();
}

void TileLight::show()
{
    for (std::size_t i = 0; i < m_list.count(); ++i)
        if (auto* tile = static_cast<GameTile*>(m_list.tile(i)))
            tile->setLit(tile->gameId() == m_gameId);
}

void TileLight::press(int key)
{
    constexpr int Rows = GameGrid::ROWS;
    const auto& games = m_games.all();
    const auto lit = std::find_if(games.begin(), games.end(), [this](const LobbyGame& game) { return game.id == m_gameId; });
    if (lit == games.end())
        return;
    const int index = int(lit - games.begin()), row = index % Rows;
    if (key == Keys::PRESS)
        m_choose(m_gameId);
    else if (key == KeyCode::LEFT)
        moveTo(index - Rows);
    else if (key == KeyCode::RIGHT)
        moveTo(index + Rows);
    else if (key == KeyCode::UP && row > 0)
        moveTo(index - 1);
    else if (key == KeyCode::DOWN && row < Rows - 1)
        moveTo(index + 1);
}

void TileLight::moveTo(int index)
{
    const auto& games = m_games.all();
    if (index < 0 || index >= int(games.size()))
        return;
    light(games[std::size_t(index)].id);
    auto& scroller = m_list.scroller();
    // The scroller's nearest page that shows this column. Each page begins with the column of its own number.
    const int column = index / GameGrid::ROWS, page = std::clamp(scroller.page(), column - GameGrid::COLUMNS + 1, column);
    if (page == scroller.page())
        return;
    m_scrollsForKeys = true;
    scroller.glideToPage(page);
}
