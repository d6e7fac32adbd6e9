#include "poker/paytable/classic_paytable.h"
#include "kit/measures.h"
#include "kit/popup_style.h"
#include "poker/paytable/bet_columns.h"
#include "poker/paytable/classic_row.h"

namespace {
constexpr float MARGIN = 4; // above the first row and below the last
}

ClassicPaytable::ClassicPaytable(const TableLook& look, const Paylines& paylines, float mostHeight)
    : m_look(look)
    , m_paylines(paylines)
    , m_rowHeight(std::min(look.resources.pick(32.f, 20.f, 17.f),
          std::floor((mostHeight - 2 * MARGIN) / float(std::max(paylines.rows().size(), std::size_t(1))))))
{
}

float ClassicPaytable::height() const
{
    return float(m_paylines.rows().size()) * m_rowHeight + 2 * MARGIN;
}

float ClassicPaytable::distanceBelowMiddle() const
{
    return m_look.resources.pick(0.f, 8.f, 0.f);
}

void ClassicPaytable::build()
{
    const float width = usableWidth(m_look.resources) - 2 * PADDING;
    m_columns = &add<BetColumns>(m_look, Size{width, height()});
    m_columns->setX(PADDING);
    for (const auto& row : m_paylines.rows()) {
        auto& added = add<ClassicRow>(m_look, m_paylines, row, Size{width, m_rowHeight});
        added.setPosition(PADDING, MARGIN + float(m_rows.size()) * m_rowHeight);
        m_rows.push_back(&added);
    }
}

void ClassicPaytable::highlight(int handType, const std::vector<int>&, Highlight)
{
    for (std::size_t i = 0; i < m_rows.size(); ++i)
        m_rows[i]->setSelected(m_paylines.rows()[i].id == handType);
}

void ClassicPaytable::setBet(std::int64_t bet)
{
    m_columns->setBet(bet);
    for (auto* row : m_rows)
        row->setBets(m_columns->bets());
}
