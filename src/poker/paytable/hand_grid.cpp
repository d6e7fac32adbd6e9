#include "poker/paytable/hand_grid.h"
#include "kit/measures.h"
#include "kit/popup_style.h"

namespace {
constexpr float WIDEST = 310; // the greatest width of an entry
}

// Three columns, and as many lines as the hands need. Each hand has its cards above it, with room of their own.
HandGrid::Grid HandGrid::withCards(int hands) const
{
    constexpr int Columns = 3;
    constexpr float Cards = 40, WidestGap = 40;
    const int lines = (hands + Columns - 1) / Columns;
    const float room = usableWidth(m_look.resources) - 2 * PADDING, label = HandEntry::labelHeight(m_look.resources);
    const float width = std::floor(std::min(WIDEST, (room - (Columns - 1) * PADDING) / Columns));
    const float across = std::floor(std::min(WidestGap, (room - Columns * width) / (Columns - 1)));
    // Between the lines is one gap, above the first and below the last there are two.
    const float down = std::floor((m_height - float(lines) * (Cards + label)) / float(lines - 1 + 2 + 2));
    return {.entry = {.width = width, .cardsHeight = Cards, .columns = Columns, .alwaysShowsCards = true},
        .left = roundHalfUp((room - Columns * width - (Columns - 1) * across) / 2),
        .top = 2 * down + Cards,
        .stepX = width + across,
        .stepY = Cards + label + down};
}

// Three lines, and as many columns as the hands need. Cards that come up may cover the labels above them.
HandGrid::Grid HandGrid::withoutCards(int hands) const
{
    constexpr int Lines = 3;
    const int columns = (hands + Lines - 1) / Lines;
    const float room = usableWidth(m_look.resources) - 2 * PADDING, label = HandEntry::labelHeight(m_look.resources);
    const float width = std::floor(std::min(WIDEST, (room - float(columns - 1) * PADDING) / float(columns)));
    const float across = columns > 1 ? std::floor((room - float(columns) * width) / float(columns - 1)) : 0;
    const float down = std::floor((m_height - Lines * label) / (Lines - 1));
    return {.entry
        = {.width = width, .cardsHeight = m_look.resources.pick(55.f, 55.f, 35.f), .columns = columns, .alwaysShowsCards = false},
        .left = 0,
        .top = 0,
        .stepX = width + across,
        .stepY = label + down};
}

void HandGrid::build()
{
    const auto& rows = m_paylines.rows();
    const int count = int(rows.size());
    if (count == 0)
        return;
    const auto grid = m_showCards == ShowCards::Always ? withCards(count) : withoutCards(count);
    const int columns = grid.entry.columns;
    for (int i = 0; i < count; ++i) {
        const int line = i / columns, inLine = std::min(columns, count - line * columns);
        // A line that is not full stands as near to the middle as whole columns allow.
        const int column = i % columns + (columns - inLine) / 2;
        auto& entry = add<HandEntry>(m_look, m_paylines, rows[std::size_t(i)], grid.entry);
        entry.setPosition(PADDING + grid.left + float(column) * grid.stepX, grid.top + float(line) * grid.stepY);
        m_entries.push_back(&entry);
    }
}

float HandGrid::distanceBelowMiddle() const
{
    return m_showCards == ShowCards::Always ? 0 : m_look.resources.pick(30.f, 34.f, 11.f);
}

void HandGrid::highlight(int handType, const std::vector<int>& cards, Highlight kind)
{
    for (std::size_t i = 0; i < m_entries.size(); ++i)
        if (m_paylines.rows()[i].id == handType)
            m_entries[i]->select(cards, kind);
        else
            m_entries[i]->deselect();
}

void HandGrid::setBet(std::int64_t bet)
{
    for (auto* entry : m_entries)
        entry->setBet(bet);
}

void HandGrid::clearCards()
{
    for (auto* entry : m_entries)
        entry->clearCards();
}
