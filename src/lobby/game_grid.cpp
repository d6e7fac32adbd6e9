#include "lobby/game_grid.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "lobby/art_names.h"
#include "lobby/lobby_credits.h"
#include "lobby/suit_pulse.h"
#include <cmath>

namespace {
constexpr int ROWS = 2, COLUMNS = 3; // in sight

float gapBetween(float width, float tile)
{
    return std::min(2 * PADDING, std::floor((width - COLUMNS * tile) / COLUMNS));
}
}

GameGrid::GameGrid(Resources& resources, LobbyGames& games, Size size, GameTile::Choose choose)
    : m_resources(resources)
    , m_games(games)
    , m_choose(std::move(choose))
{
    m_size = size;
}

void GameGrid::build()
{
    addBand();
    addList();
    addArrows();
    m_games.on(LobbyGames::SORTED, lifetime(), [this] { m_list->refresh(); });
    m_games.on(LobbyGames::CHANGED, lifetime(), [this] { refresh(); });
}

void GameGrid::addBand()
{
    constexpr float Shadow = 15;
    auto& shadow = add<Box>(m_size.width, Shadow, Colour{0});
    shadow.setCornerAlphas({0.6f, 0.6f, 0, 0});
    shadow.setY(m_size.height);
    m_band = &add<Band>(m_resources, m_size.height);
    m_band->setWidth(m_size.width);
    for (Node* layer : {static_cast<Node*>(&shadow), static_cast<Node*>(m_band)})
        layer->setTouchable(false);
    add<SuitPulse>(m_resources, Size{m_size.width, m_size.height - 2 * m_band->border()}).setY(m_band->border());
}

void GameGrid::addList()
{
    const Size tile = GameTile::size(m_resources);
    const float free = m_size.height - ROWS * tile.height, border = m_band->border();
    float between = std::floor(free / 2.5f);
    if (between < border)
        between = std::floor((free - 2 * border) / 2.5f);
    const SlidingColumns columns{
        ROWS, COLUMNS, gapBetween(m_size.width, tile.width), std::min(std::floor(between / 2), 2 * PADDING)};

    m_list = &add<List>(
        Axis::Horizontal, columns, [this] { return make<GameTile>(m_resources, m_games.all(), m_choose); }, Tiles::OnePerItem);
    m_list->setSize(m_size.width, m_size.height);
    m_list->setSelection(Selection::None);
    m_list->scroller().setPageLength(columns.step(tile.width));
    m_list->setCount(m_games.all().size());
}

void GameGrid::addArrows()
{
    const float tile = GameTile::size(m_resources).width, usable = usableWidth(m_resources);
    const float taken = COLUMNS * tile + 4 * gapBetween(m_size.width, tile) + 2 * PADDING;
    const auto addArrow = [this](int direction) {
        auto& arrow = add<LobbyArrow>(m_resources);
        arrow.setY(roundHalfUp((m_size.height - arrow.height()) / 2));
        arrow.on(TRIGGERED, lifetime(), [this, direction] {
            auto& scroller = m_list->scroller();
            scroller.glideToPage(scroller.page() + direction);
        });
        return &arrow;
    };
    m_left = addArrow(-1);
    m_right = addArrow(1);
    const float width = m_right->width();
    m_left->setScale(-1, 1);
    m_left->setX(roundHalfUp(std::max((m_size.width - taken) / 2 - width, (m_size.width - usable) / 2)) + width);
    m_right->setX(roundHalfUp(std::min((m_size.width + taken) / 2, (m_size.width + usable) / 2 - width)));

    auto& scroller = m_list->scroller();
    for (const auto& event : {SCROLL_START, SCROLL, SCROLL_END})
        scroller.on(event, lifetime(), [this] { showArrows(); });
    m_list->validate();
    showArrows();
}

void GameGrid::showArrows()
{
    const auto& scroller = m_list->scroller();
    const bool rests = !scroller.isScrolling();
    m_left->setShown(rests && scroller.page() > 0);
    m_right->setShown(rests && scroller.page() < scroller.pageCount() - 1);
}

void GameGrid::refresh()
{
    for (std::size_t i = 0; i < m_list->count(); ++i)
        m_list->refresh(i);
}

std::vector<Node*> GameGrid::coins(int gameId) const
{
    std::vector<Node*> coins;
    for (std::size_t i = 0; i < m_list->count(); ++i)
        if (const auto* tile = dynamic_cast<const GameTile*>(m_list->tile(i)); tile && tile->isVisible() && tile->coin())
            if (gameId == LobbyCredits::ALL_GAMES || gameId == tile->gameId())
                coins.push_back(tile->coin());
    return coins;
}
