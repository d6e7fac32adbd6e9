#include "lobby/game_grid.h"
#include "display/filters.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "lobby/art_names.h"
#include "lobby/lobby_credits.h"
#include "lobby/suit_pulse.h"
#include <cmath>

namespace {
// The gap between two columns. It is so narrow that at least half a gap is left beside the first and the last.
float columnGap(float width, float tile)
{
    return std::min(2 * PADDING, std::floor((width - GameGrid::COLUMNS * tile) / GameGrid::COLUMNS));
}
}

GameGrid::GameGrid(Resources& resources, LobbyGames& games, Size size, GameTile::Choose choose)
    : m_resources(resources)
    , m_games(games)
    , m_choose(std::move(choose))
    , m_isInPage(resources.app.form == FormFactor::Web)
{
    m_size = size;
}

void GameGrid::build()
{
    addBand();
    addList();
    if (!m_isInPage)
        addArrows();
    m_games.on(LobbyGames::SORTED, lifetime(), [this] {
        m_resources.stage.dissolve();
        m_list->refresh();
        m_list->validate();
        m_resources.stage.ignorePresses(*m_list); // another game may lie below the finger now
        if (m_light)
            m_light->show();
    });
    m_games.on(LobbyGames::CHANGED, lifetime(), [this] { refresh(); });
}

void GameGrid::addBand()
{
    const auto addOne = [this] {
        auto& band = add<Band>(m_resources, m_size.height);
        band.setWidth(m_size.width);
        band.setTouchable(false);
        return &band;
    };
    if (m_isInPage) { // a node has one effect only, so a second band behind the first one casts the shadow
        addOne()->setEffect(dropShadow(20, STRAIGHT_DOWN, 0, 0.7f, 24));
        m_band = addOne();
        m_band->setEffect(glow(m_resources.skin.colour("LobbyGamesWebGlow")));
    } else {
        constexpr float Shadow = 15;
        auto& shadow = add<Box>(m_size.width, Shadow, Colour{0});
        shadow.setCornerAlphas({0.6f, 0.6f, 0, 0});
        shadow.setY(m_size.height);
        shadow.setTouchable(false);
        m_band = addOne();
    }
    const float border = m_band->border(), side = m_isInPage ? border : 0;
    add<SuitPulse>(m_resources, Size{m_size.width - 2 * side, m_size.height - 2 * border}).setPosition(side, border);
}

void GameGrid::addList()
{
    const Size tile = GameTile::size(m_resources);
    const float border = m_band->border(), side = m_isInPage ? border : 0;
    const float dots = m_isInPage ? PageDots::dotSize(m_resources) : 0;
    // The free height becomes a gap above and one below the games, and half a gap between their two rows. In a web page, another
    // half lies below the dots. If the border leaves less of the first gap than half a dot, all gaps lie inside the border.
    const float gapCount = m_isInPage ? 3 : 2.5f;
    const float free = m_size.height - dots - ROWS * tile.height;
    float gap = std::floor(free / gapCount), edge = 0;
    if (gap - dots / 2 < border) {
        edge = border;
        gap = std::floor((free - 2 * border) / gapCount);
    }
    const SlidingColumns columns{ROWS, COLUMNS, columnGap(m_size.width, tile.width), std::min(std::floor(gap / 2), 2 * PADDING)};
    const float dotsTop = std::trunc(m_size.height - edge - gap / 2 - dots);

    m_list = &add<List>(
        Axis::Horizontal, columns, [this] { return makeTile(); }, Tiles::OnePerItem);
    m_list->setPosition(side, m_isInPage ? edge : 0);
    m_list->setSize(m_size.width - 2 * side, m_isInPage ? dotsTop - edge : m_size.height);
    m_list->setSelection(Selection::None);
    m_list->scroller().setPageLength(columns.step(tile.width)); // the games stop at every column, so each counts as a page
    if (m_isInPage)
        m_light.emplace(m_resources, m_games, *m_list, m_choose);
    m_list->setCount(m_games.all().size());
    m_list->validate();
    if (m_isInPage) {
        auto& row = add<PageDots>(m_resources, m_list->scroller());
        row.setPosition(roundHalfUp((m_size.width - row.width()) / 2), dotsTop - PADDING); // the row has PADDING around its dots
    }
}

std::unique_ptr<ListItem> GameGrid::makeTile()
{
    auto tile = make<GameTile>(m_resources, m_games.all(), m_choose);
    if (m_light)
        m_light->follow(*tile);
    return tile;
}

void GameGrid::addArrows()
{
    const float tile = GameTile::size(m_resources).width, usable = usableWidth(m_resources);
    // The arrows stand outside `taken`, where the games lie with a gap at each side, but inside the usable width.
    const float taken = COLUMNS * tile + (COLUMNS + 1) * columnGap(m_size.width, tile) + 2 * PADDING;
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
    m_left->setScale(-1, 1); // mirrored, so its x is that of its right edge
    m_left->setX(roundHalfUp(std::max((m_size.width - taken) / 2 - width, (m_size.width - usable) / 2)) + width);
    m_right->setX(roundHalfUp(std::min((m_size.width + taken) / 2, (m_size.width + usable) / 2 - width)));

    auto& scroller = m_list->scroller();
    for (const auto& event : {SCROLL_START, SCROLL, SCROLL_END})
        scroller.on(event, lifetime(), [this] { showArrows(); });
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
        if (const auto* tile = static_cast<const GameTile*>(m_list->tile(i)); tile && tile->isVisible() && tile->coin())
            if (gameId == LobbyCredits::ALL_GAMES || gameId == tile->gameId())
                coins.push_back(tile->coin());
    return coins;
}
