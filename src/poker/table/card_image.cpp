#include "poker/table/card_image.h"
#include "display/painter.h"

void CardImage::build()
{
    m_look.resources.skin.on(RESKIN, lifetime(), [this] { compose(); });
    compose();
}

void CardImage::setDimmed(bool dimmed)
{
    if (std::exchange(m_isDimmed, dimmed) != dimmed)
        compose();
}

void CardImage::setFlipLocation(float location)
{
    if (std::exchange(m_flipLocation, location) != location)
        redraw();
}

void CardImage::setLayers(std::vector<Layer> layers, Size size)
{
    m_layers = std::move(layers);
    m_size = size;
    redraw();
}

Point CardImage::turned(Point flat) const
{
    constexpr float Nearer = 0.125f; // how much the near edge grows above and below, as a part of the height
    constexpr float Edge = 0.01f; // a card on its edge is still a thin line, so that it does not blink
    const float turn = std::abs(m_flipLocation), seen = std::max(turn, Edge);
    const float across = flat.x / m_size.width, down = flat.y / m_size.height;
    const float near = m_flipLocation > 0 ? across : 1 - across;
    // All points come closer to the middle line, and the near edge grows above and below.
    return {m_size.width * (0.5f + (across - 0.5f) * seen), flat.y + m_size.height * (2 * down - 1) * near * Nearer * (1 - turn)};
}

Rectangle CardImage::ownBounds() const
{
    // A turning card stays symmetrical, so its left and upper edges tell where the others are.
    const float left = turned({0, 0}).x, top = std::min(turned({0, 0}).y, turned({m_size.width, 0}).y);
    return {left, top, m_size.width - 2 * left, m_size.height - 2 * top};
}

void CardImage::draw(Painter& painter) const
{
    const bool isFlat = std::abs(m_flipLocation) == 1;
    for (const auto& [texture, place, tint] : m_layers)
        if (isFlat)
            painter.picture(*texture, place, {tint});
        else
            painter.stretched(*texture,
                {turned({place.x, place.y}), turned({place.right(), place.y}), turned({place.x, place.bottom()}),
                    turned({place.right(), place.bottom()})},
                {tint});
}
