#include "poker/paytable/bet_columns.h"
#include "core/app_events.h"
#include "kit/pictures.h"
#include "kit/popup_style.h"
#include "model/model.h"
#include "poker/paytable/cell.h"
#include "poker/table_art_names.h"

float BetColumns::columnWidth(const Resources& resources)
{
    return roundHalfUp(usableWidth(resources) * 0.18f);
}

void BetColumns::build()
{
    constexpr float Border = 4, Gap = 2; // the frame reaches `Border` outside; a lit column keeps `Gap` from the lines
    const auto& resources = m_look.resources;
    const float column = columnWidth(resources);
    auto& frame = add(panel(resources, TableArt::PAYTABLE_CLASSIC_BG, 10));
    frame.setPosition(-Border, -Border);
    frame.setSize(m_size.width + 2 * Border, m_size.height + 2 * Border);
    frame.setTouchable(false);

    for (int i = 0; i < COUNT; ++i) {
        // The last column stands at the right edge of the frame, where the corners are round.
        const auto art = i == COUNT - 1 ? TableArt::PAYTABLE_CLASSIC_HIGHLIGHT_ROUNDED : TableArt::PAYTABLE_CLASSIC_HIGHLIGHT;
        auto& cell = add<Cell>();
        cell.setSize(column - 2 * Gap, m_size.height);
        cell.setX(m_size.width - float(COUNT - i) * column + Gap);
        cell.setSkin(Look::Selected, panel(resources, art, 10));
        cell.setSkin(Look::Down, panel(resources, art, 10)).setAlpha(0.5f);
        cell.on(TRIGGERED, lifetime(), [this, i] {
            const auto bet = m_bets[std::size_t(i)];
            if (!m_columns[std::size_t(i)]->isSelected() && bet > 0) // it is 0 while the player may place no bet
                m_look.resources.model.player.dispatch(AppEvent::PLAYER_SELECT_BET, bet);
        });
        m_columns[std::size_t(i)] = &cell;
    }
    for (int i = 0; i < COUNT; ++i) {
        auto& divider = add(panel(resources, TableArt::PAYTABLE_CLASSIC_DIVIDER, Insets{.top = 5, .bottom = 5}));
        divider.setHeight(m_size.height);
        divider.setX(roundHalfUp(m_size.width - float(COUNT - i) * column - divider.width() / 2));
        divider.setTouchable(false);
    }
}

// The columns show the lowest, the present and the highest bet. If the present bet is the lowest or the highest, its neighbour
// stands in the middle.
void BetColumns::setBet(std::int64_t bet)
{
    const auto& known = m_look.resources.model.player.vpBetMultipliers();
    const auto& steps = known.empty() ? std::vector{bet} : known;
    const auto step = [&](std::size_t index) { return steps[std::min(index, steps.size() - 1)]; };
    std::size_t lit = 1;
    m_bets = {steps.front(), bet, steps.back()};
    if (bet == steps.front()) {
        lit = 0;
        m_bets[1] = step(1);
    } else if (bet == steps.back()) {
        lit = 2;
        m_bets[1] = step(steps.size() - 2);
    }
    for (std::size_t i = 0; i < m_columns.size(); ++i) {
        m_columns[i]->setSelected(i == lit);
        m_columns[i]->setHandCursor(i != lit);
    }
}
