#include "poker/paytable/hand_grid.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "poker/paytable/hand_entry.h"

void HandGrid::build()
{
    const auto& rows = m_paylines.rows();
    const int count = int(rows.size()), thirds = (count + 2) / 3;
    if (count == 0)
        return;
    // Cards that come only for a while may cover the labels above them; those that stay have their own place.
    const bool stay = m_hands == Hands::Always;
    const int columns = stay ? 3 : thirds, lines = stay ? thirds : 3;
    const float label = HandEntry::labelHeight(m_look.resources), cards = stay ? 40 : m_look.resources.pick(55.f, 55.f, 35.f);
    const float pitch = stay ? cards + label : label;

    const float room = usableWidth(m_look.resources) - 2 * PADDING;
    const float width = std::floor(std::min(310.f, (room - float(columns - 1) * PADDING) / float(columns)));
    const float most = stay ? 40 : room;
    const float across = columns > 1 ? std::floor(std::min(most, (room - float(columns) * width) / float(columns - 1))) : 0;
    const float down = std::floor((m_height - float(lines) * pitch) / float(stay ? lines + 3 : lines - 1));
    const float left = stay ? roundHalfUp((room - 3 * width - 2 * across) / 2) : 0, top = stay ? 2 * down + cards : 0;

    for (int i = 0; i < count; ++i) {
        const int line = i / columns, inLine = std::min(columns, count - line * columns);
        const int column = i % columns + (columns - inLine) / 2;
        auto& entry = add<HandEntry>(m_look, m_paylines, rows[std::size_t(i)],
            HandEntry::Shape{.width = width, .cards = cards, .columns = columns, .hasCards = stay});
        entry.setPosition(PADDING + left + float(column) * (width + across), top + float(line) * (pitch + down));
        m_entries.push_back(&entry);
    }
}

float HandGrid::belowMiddle() const
{
    return m_hands == Hands::Always ? 0 : m_look.resources.pick(30.f, 30.f, 11.f);
}

void HandGrid::highlight(int handType, const std::vector<int>& cards, Arrive arrive)
{
    for (std::size_t i = 0; i < m_entries.size(); ++i)
        if (m_paylines.rows()[i].id == handType)
            m_entries[i]->select(cards, arrive);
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
