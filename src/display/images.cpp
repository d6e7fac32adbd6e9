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
    m_texture = m_smooth && texture ? smoothed(texture) : std::move(texture);
    redraw();
}

void Picture::setTint(Colour tint)
{
    if (std::exchange(m_tint, tint) != tint)
        redraw();
}

void Picture::setSmooth()
{
    if (std::exchange(m_smooth, true) || !m_texture)
        return;
    m_texture = smoothed(m_texture);
    redraw();
}

Rectangle Image::ownBounds() const
{
    return m_texture ? Rectangle{0, 0, m_texture->size.width, m_texture->size.height} : Rectangle{};
}

void Image::draw(Painter& painter) const
{
    if (m_texture)
        painter.picture(*m_texture, Ink{m_tint});
}

SizedPicture::SizedPicture(TexturePtr texture)
    : Sized(texture ? texture->size : Size{}, std::move(texture))
{
}

SlicedImage::SlicedImage(TexturePtr texture, Insets insets)
    : SizedPicture(std::move(texture))
    , m_insets(insets)
{
}

SlicedImage::~SlicedImage() = default;

namespace {
// A part of one side: where it lies in the whole texture, in stage pixels, and where on the node.
struct Span {
    float from, length;
    float at, size;
};

void piece(Painter& painter, const Texture& texture, const Span& across, const Span& down, const Ink& ink)
{
    // Leaves out what the atlas has cut off.
    const auto kept = intersection({across.from, down.from, across.length, down.length}, texture.frame);
    if (kept.width <= 0 || kept.height <= 0)
        return;
    const float x = across.size / across.length, y = down.size / down.length, scale = texture.scale;
    painter.quad(*texture.sheet,
        {texture.region.x + (kept.x - texture.frame.x) * scale, texture.region.y + (kept.y - texture.frame.y) * scale,
            kept.width * scale, kept.height * scale},
        {across.at + (kept.x - across.from) * x, down.at + (kept.y - down.from) * y, kept.width * x, kept.height * y}, ink);
}

// Returns the first cap, the middle and the last cap. If the node is too small for both caps, they share its size.
std::array<Span, 3> slices(float before, float after, float texture, float pixel, float size)
{
    const float shrink = before + after > size ? size / (before + after) : 1;
    const float first = before * shrink, last = after * shrink;
    Span middle{before, texture - before - after, first, size - first - last};
    // The GPU blends neighbouring pixels. In a stretched middle the caps' colours would reach far inside, so half a pixel is left
    // out at each end.
    constexpr float Stretched = 1.5f;
    if (middle.size > middle.length * Stretched) {
        const float cut = std::min(pixel, middle.length * 0.99f) / 2; // something is left even of a single pixel
        middle.from += cut;
        middle.length -= 2 * cut;
    }
    return {Span{0, before, 0, first}, middle, {texture - after, after, size - last, last}};
}
}

void SlicedImage::draw(Painter& painter) const
{
    if (!m_texture)
        return;
    const float pixel = 1 / m_texture->scale;
    const auto columns = slices(m_insets.left, m_insets.right, m_texture->size.width, pixel, m_size.width);
    const auto rows = slices(m_insets.top, m_insets.bottom, m_texture->size.height, pixel, m_size.height);
    for (const auto& row : rows)
        for (const auto& column : columns)
            piece(painter, *m_texture, column, row, {m_tint});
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
    const auto tile = [this](float at, float size, float end) {
        const float shown = std::min(size, end - at); // the last tile may be cut off
        return Span{0, shown / m_textureScale, at, shown};
    };
    for (float y = 0; y < m_size.height; y += height)
        for (float x = 0; x < m_size.width; x += width)
            piece(painter, *m_texture, tile(x, width, m_size.width), tile(y, height, m_size.height), {m_tint});
}

Box::Box(float width, float height, Colour colour, float alpha)
    : Sized(Size{width, height})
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

void Box::draw(Painter& painter) const
{
    painter.fill(ownBounds(), m_colour, m_alphas);
}
