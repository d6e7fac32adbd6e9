#include "controls/tab_bar.h"

void TabBar::join(Button& tab)
{
    const int index = count();
    m_tabs.push_back(&tab);
    tab.setSelected(index == m_selected);
    tab.on(TRIGGERED, lifetime(), [this, index] { select(index); });
    tab.on(RESIZE, lifetime(), [this] { invalidate(); });
    invalidate();
}

void TabBar::select(int index)
{
    if (index == m_selected)
        return;
    m_selected = index;
    for (int i = 0; i < count(); ++i)
        tab(i).setSelected(i == index);
    dispatch(CHANGE);
}

void TabBar::setWidth(float width)
{
    m_fixedWidth = width;
    Control::setWidth(width);
}

void TabBar::measure()
{
    float start = 0, height = 0; // `start` is that of the next tab
    for (int i = 0; i < count(); ++i) {
        auto& next = tab(i);
        next.setPosition(start, 0);
        if (m_fixedWidth) { // in whole pixels, which add up to the width
            const float following = roundHalfUp((*m_fixedWidth + m_gap) * float(i + 1) / float(count())); // where that tab starts
            next.setWidth(following - m_gap - start);
        }
        start += next.width() + m_gap;
        height = std::max(height, next.height());
    }
    m_size = {m_fixedWidth.value_or(std::max(start - m_gap, 0.f)), height};
}
