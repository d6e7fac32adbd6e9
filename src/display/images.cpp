#include "display/images.h"
#include "display/painter.h"

Picture::Picture(TexturePtr texture)
    : m_texture(std::move(texture))
{
}

void Picture::setTexture(TexturePtr texture)
{
    if (m_texture == texture)
        return;
    m_texture = std::move(texture);
    if (m_smooth)
        setSmooth();
    redraw();
}

void Picture::setTint(Colour tint)
{
    if (std::exchange(m_tint, tint) != tint)
        redraw();
}

void Picture::setSmooth()
{
    m_smooth = true;
    if (m_texture)
        m_texture->page->setSmooth();
    redraw();
}

void Image::setCorners(std::optional<std::array<Point, 4>> corners)
{
    m_corners = corners;
    redraw();
}

Rectangle Image::ownBounds() const
{
    if (!m_texture)
        return {};
    if (!m_corners)
        return {0, 0, m_texture->size.width, m_texture->size.height};
    const auto [left, right] = std::minmax({(*m_corners)[0].x, (*m_corners)[1].x, (*m_corners)[2].x, (*m_corners)[3].x});
    const auto [top, bottom] = std::minmax({(*m_corners)[0].y, (*m_corners)[1].y, (*m_corners)[2].y, (*m_corners)[3].y});
    return {left, top, right - left, bottom - top};
}

void Image::draw(Painter& painter) const
{
    if (!m_texture)
        return;
    if (m_corners)
        painter.stretched(*m_texture, *m_corners, {m_tint});
    else
        painter.picture(*m_texture, Ink{m_tint});
}

SizedPicture::SizedPicture(TexturePtr texture)
    : Picture(std::move(texture))
    , m_size(m_texture ? m_texture->size : Size{})
{
}

float SizedPicture::width() const
{
    return m_size.width * std::abs(scaleX());
}
float SizedPicture::height() const
{
    return m_size.height * std::abs(scaleY());
}

void SizedPicture::setWidth(float width)
{
    if (std::exchange(m_size.width, width) != width)
        redraw();
}

void SizedPicture::setHeight(float height)
{
    if (std::exchange(m_size.height, height) != height)
        redraw();
}

SlicedImage::SlicedImage(TexturePtr texture, Insets insets)
    : SizedPicture(std::move(texture))
    , m_insets(insets)
{
}

namespace {
struct Cut {
    float texture, place; // where it lies in the whole texture, and on the node
};

// The four cuts along one side. A node too small for both caps shares its size among them.
std::array<Cut, 4> cuts(float before, float after, float texture, float size)
{
    const float shrink = before + after > size ? size / (before + after) : 1;
    return {Cut{0, 0}, {before, before * shrink}, {texture - after, size - after * shrink}, {texture, size}};
}

// The piece of a texture between two cuts each way, leaving out what the atlas has cut off.
void piece(
    Painter& painter, const Texture& texture, const Cut& left, const Cut& top, const Cut& right, const Cut& bottom, Ink ink)
{
    const Rectangle wanted{left.texture, top.texture, right.texture - left.texture, bottom.texture - top.texture};
    const auto kept = intersection(wanted, texture.frame);
    if (kept.width <= 0 || kept.height <= 0)
        return;
    const float x = (right.place - left.place) / wanted.width, y = (bottom.place - top.place) / wanted.height;
    const float scale = texture.scale;
    painter.quad(*texture.page,
        {texture.region.x + (kept.x - texture.frame.x) * scale, texture.region.y + (kept.y - texture.frame.y) * scale,
            kept.width * scale, kept.height * scale},
        {left.place + (kept.x - wanted.x) * x, top.place + (kept.y - wanted.y) * y, kept.width * x, kept.height * y}, ink);
}
}

void SlicedImage::draw(Painter& painter) const
{
    if (!m_texture)
        return;
    const auto columns = cuts(m_insets.left, m_insets.right, m_texture->size.width, m_size.width);
    const auto rows = cuts(m_insets.top, m_insets.bottom, m_texture->size.height, m_size.height);
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            piece(painter, *m_texture, columns[column], rows[row], columns[column + 1], rows[row + 1], {m_tint});
}

TiledImage::TiledImage(TexturePtr texture, float textureScale)
    : SizedPicture(std::move(texture))
    , m_textureScale(textureScale)
{
}

void TiledImage::draw(Painter& painter) const
{
    if (!m_texture)
        return;
    const float width = m_texture->size.width * m_textureScale, height = m_texture->size.height * m_textureScale;
    if (width <= 0 || height <= 0)
        return;
    for (float y = 0; y < m_size.height; y += height)
        for (float x = 0; x < m_size.width; x += width) {
            const float right = std::min(x + width, m_size.width), bottom = std::min(y + height, m_size.height);
            piece(painter, *m_texture, {0, x}, {0, y}, {(right - x) / m_textureScale, right},
                {(bottom - y) / m_textureScale, bottom}, {m_tint});
        }
}

Box::Box(float width, float height, Colour colour, float alpha)
    : m_size{width, height}
    , m_colour(colour)
{
    setAlpha(alpha);
}

void Box::setColour(Colour colour)
{
    if (std::exchange(m_colour, colour) != colour)
        redraw();
}

void Box::setCornerAlphas(std::array<float, 4> alphas)
{
    m_alphas = alphas;
    redraw();
}

float Box::width() const
{
    return m_size.width * std::abs(scaleX());
}
float Box::height() const
{
    return m_size.height * std::abs(scaleY());
}

void Box::setWidth(float width)
{
    if (std::exchange(m_size.width, width) != width)
        redraw();
}

void Box::setHeight(float height)
{
    if (std::exchange(m_size.height, height) != height)
        redraw();
}

void Box::draw(Painter& painter) const
{
    painter.fill(ownBounds(), m_colour, m_alphas);
}
