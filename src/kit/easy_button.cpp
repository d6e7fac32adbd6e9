#include "kit/easy_button.h"

bool EasyButton::hits(Point own) const
{
    constexpr float Least = 64;
    const float x = std::max(0.f, (Least - m_size.width) / 2), y = std::max(0.f, (Least - m_size.height) / 2);
    return Rectangle{-x, -y, m_size.width + 2 * x, m_size.height + 2 * y}.contains(own);
}
