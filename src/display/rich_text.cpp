#include "display/rich_text.h"

RichText::RichText(Fonts& fonts, float width, float height, std::vector<TextRun> runs)
    : Sized(Size{width, height}, fonts)
{
    m_runs = std::move(runs);
    invalidate();
}

void RichText::setVerticalAlign(VerticalAlign align)
{
    if (std::exchange(m_align, align) == align)
        return;
    invalidate();
    redraw();
}

void RichText::measure()
{
    lay({.width = m_size.width, .fill = true, .align = m_runs.empty() ? Align::Left : m_runs[0].format.align});
    const float room = m_size.height - m_layout.size().height;
    m_top = m_align == VerticalAlign::Top ? 0 : m_align == VerticalAlign::Middle ? room / 2 : room;
}

Rectangle RichText::textBounds()
{
    validate();
    if (m_layout.pieces().empty())
        return {0, m_top, 0, 0};
    float left = m_size.width, right = 0;
    for (const auto& piece : m_layout.pieces()) {
        left = std::min(left, piece.x);
        right = std::max(right, piece.right);
    }
    return {left, m_top, right - left, m_layout.size().height};
}
