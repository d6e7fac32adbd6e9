#include "display/fit_box.h"
#include <cmath>

FitBox::FitBox(float width, float height, Align align, VerticalAlign vertical)
    : Sized(Size{std::trunc(width), std::trunc(height)})
    , m_align(align)
    , m_vertical(vertical)
{
}

void FitBox::measure()
{
    if (children().empty() || m_size.width <= 0 || m_size.height <= 0)
        return;
    auto& child = *children().front();
    const float width = child.width() / std::abs(child.scaleX()), height = child.height() / std::abs(child.scaleY());
    if (!(width > 0 && height > 0)) // an empty child, or one whose scale is 0
        return;
    const float scale = std::min({m_size.width / width, m_size.height / height, 1.f});
    Rectangle place{0, 0, width * scale, height * scale};
    const float right = m_size.width - place.width, bottom = m_size.height - place.height;
    if (m_align != Align::Left)
        place.x = roundHalfUp(m_align == Align::Center ? right / 2 : right);
    if (m_vertical == VerticalAlign::Middle)
        place.y = roundHalfUp(bottom / 2);
    else if (m_vertical == VerticalAlign::Bottom)
        place.y = std::floor(bottom); // the lowest line stays inside the box
    child.setScale(scale);
    child.setPosition(place.x, place.y);
    if (std::exchange(m_place, place) != place)
        dispatch(RESIZE);
}

void FitBox::setVerticalAlign(VerticalAlign align)
{
    if (std::exchange(m_vertical, align) != align)
        invalidate();
}
