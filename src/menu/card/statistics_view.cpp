#include "menu/card/statistics_view.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "assets/skin.h"
#include "controls/scroll_bar.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "kit/tab_button.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"

StatisticsView::StatisticsView(Resources& resources, Size size)
    : m_resources(resources)
{
    m_size = size;
}

void StatisticsView::build()
{
    m_border = float(m_resources.skin.number("PlayerCardListBorderDim"));
    const float bar = m_resources.assets.texture(Art::PLAYERCARD_LIST_SCROLLBAR)->size.width;
    m_rowWidth = m_size.width - 2 * m_border - m_resources.pick(0.f, 0.f, bar); // in a page the scroll bar is always visible
    addTabs();
    addFrame();
}

void StatisticsView::addTabs()
{
    m_tabs = &add<TabBar>(PADDING);
    const float height = std::floor(m_resources.assets.texture(Art::PLAYERCARD_TAB_OFF)->size.height);
    const auto glowColour = m_resources.skin.colour("PlayerCardTabSelectedTextGlow");
    for (const auto text : {PlayerCardMessage::TAB_VP, PlayerCardMessage::TAB_SLOTS}) {
        auto& tab = m_tabs->addTab(make<TabButton>(m_resources, TabButton::PageIs::Below));
        tab.setArt(Art::PLAYERCARD_TAB_OFF, Art::PLAYERCARD_TAB_ON,
            m_resources.pick(Insets{20, 15, 20, 5}, Insets{20, 15, 20, 5}, Insets{13, 10, 13, 4}));
        tab.setLayout({.left = PADDING, .right = PADDING});
        auto format = boldText(m_resources.pick(20.f, 22.f, 14.f));
        tab.setLabelFormat(Look::Selected, format);
        format.colour = 0xA99C90;
        tab.setText(format, m_resources.texts.get(text));
        tab.setHeight(height);
        tab.on(REFRESH_SKIN, lifetime(),
            [&tab, glowColour] { tab.label()->setEffect(tab.isSelected() ? glow(glowColour, 0.6f, 8) : nullptr); });
    }
    m_tabs->setWidth(m_size.width);
    m_tabs->on(CHANGE, lifetime(), [this] { m_lists->show(m_tabs->selected()); });
    m_tabs->validate();
}

void StatisticsView::addFrame()
{
    const float top = m_tabs->height();
    auto& frame = add(panel(m_resources, Art::PLAYERCARD_LIST_BACKGROUND, 20));
    frame.setPosition(0, top);
    frame.setSize(m_size.width, m_size.height - top);

    m_lists = &add<ScreenNavigator>();
    auto& bar = add(panel(m_resources, Art::PLAYERCARD_LIST_HEADER, Insets{5, 0, 5, 0}));
    bar.setPosition(0, top);
    bar.setWidth(m_size.width);
    addCaptions(top, bar.height());

    const float listTop = top + bar.height();
    m_lists->setPosition(m_border, listTop);
    // The line below the last row lies on the frame, or there would be two lines at the end of a list that scrolls.
    m_lists->setSize(m_size.width - 2 * m_border, m_size.height - m_border - listTop + hairline(m_resources));
    m_lists->addScreen([this] { return makeList(GameRow::Kind::Poker, m_statistics.poker); });
    m_lists->addScreen([this] { return makeList(GameRow::Kind::Slots, m_statistics.slots); });
    m_lists->show(0);
}

// The caption of the levels stands in the middle of its column. Those of the amounts are narrower and stand at the right, where
// the amounts end.
void StatisticsView::addCaptions(float top, float height)
{
    const CardColumns columns(m_rowWidth);
    constexpr float Inset = 2; // above and below a caption
    const float narrow = std::trunc(columns.width * 2 / 3);
    const auto addCaption = [&](std::string_view text, float right, float width) {
        auto& caption = add<TextBox>(m_resources, Size{width, height - 2 * Inset}, boldText(m_resources.pick(12.f, 14.f, 9.f)),
            m_resources.texts.get(text), TextBox::Lines::Wrapped);
        caption.setPosition(m_border + right - width, top + Inset);
    };
    addCaption(PlayerCardMessage::HEADER_LEVEL, columns.level + columns.width, columns.width);
    addCaption(PlayerCardMessage::HEADER_MAXWIN, columns.biggestWin + columns.width, narrow);
    addCaption(PlayerCardMessage::HEADER_EARNED, columns.credits + columns.width, narrow);
}

std::unique_ptr<Node> StatisticsView::makeList(GameRow::Kind kind, const std::vector<GameStatistics>& games)
{
    loadLogos(kind);
    const bool opens = kind == GameRow::Kind::Poker;
    auto list = make<List>(
        Axis::Vertical, ColumnLayout{}, [this, kind, &games] { return make<GameRow>(m_resources, games, m_rowWidth, kind); },
        opens ? Tiles::OnePerItem : Tiles::Reused);
    list->setSelection(opens ? Selection::Multiple : Selection::None);
    list->setCount(games.size());
    const float edge
        = std::floor(m_resources.assets.texture(Art::PLAYERCARD_LIST_SCROLLBAR)->size.height / 5); // the ends keep their shape
    list->add<ScrollBar>(list->scroller(), panel(m_resources, Art::PLAYERCARD_LIST_SCROLLBAR, Insets{0, edge, 0, edge}),
        m_resources.pick(BarShows::WhileScrolling, BarShows::WhileScrolling, BarShows::Always));
    return list;
}

void StatisticsView::show(CardStatistics statistics)
{
    m_statistics = std::move(statistics);
    const auto& games = m_tabs->selected() == 0 ? m_statistics.poker : m_statistics.slots;
    list().setCount(games.size());
}

// A table loads the logo of its game, but few players have opened every table.
void StatisticsView::loadLogos(GameRow::Kind kind)
{
    const auto& files = m_resources.artFiles;
    std::vector<ImageFile> logos;
    for (const auto& game : m_resources.model.catalogue.games()) {
        const bool isPoker = game->type == GameType::VideoPoker;
        if (game->enabled && isPoker == (kind == GameRow::Kind::Poker))
            logos.push_back(isPoker ? files.tableIcon(game->id) : files.slotsLogo(game->id));
    }
    m_resources.loader.loadLater({.images = std::move(logos)}, lifetime(), [this] {
        for (std::size_t i = 0; i < list().count(); ++i)
            list().refresh(i);
    });
}
