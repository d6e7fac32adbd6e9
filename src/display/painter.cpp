#include "display/painter.h"
#include "display/node.h"

namespace {
constexpr float FarEdge = 32768;

std::uint32_t inked(Colour colour, float alpha)
{
    const float share = std::clamp(alpha, 0.f, 1.f) * 255;
    const auto channel = [&](int shift) { return static_cast<std::uint32_t>(float(colour >> shift & 255) * share / 255 + .5f); };
    return channel(16) | channel(8) << 8 | channel(0) << 16 | static_cast<std::uint32_t>(share + .5f) << 24;
}

std::array<Point, 4> cornersOf(const Rectangle& r)
{
    return {Point{r.x, r.y}, Point{r.right(), r.y}, Point{r.x, r.bottom()}, Point{r.right(), r.bottom()}};
}

std::array<std::uint32_t, 4> four(std::uint32_t colour)
{
    return {colour, colour, colour, colour};
}
}

void Painter::start(const Matrix& matrix)
{
    m_vertices.clear();
    m_batches.clear();
    m_matrix = matrix;
    m_alpha = 1;
    m_clip.reset();
    halo = nullptr;
}

void Painter::picture(const Texture& texture, const Rectangle& place, Ink ink)
{
    const float x = place.width / texture.size.width, y = place.height / texture.size.height;
    const Rectangle& frame = texture.frame;
    quad(*texture.page, texture.region, {place.x + frame.x * x, place.y + frame.y * y, frame.width * x, frame.height * y}, ink);
}

void Painter::stretched(const Texture& texture, const std::array<Point, 4>& corners, Ink ink)
{
    // Where the kept part lies between the corners of the whole.
    const Rectangle& frame = texture.frame;
    const auto at = [&](float x, float y) {
        const float u = x / texture.size.width, v = y / texture.size.height;
        const auto between
            = [&](float a, float b, float c, float d) { return (a + (b - a) * u) * (1 - v) + (c + (d - c) * u) * v; };
        return Point{between(corners[0].x, corners[1].x, corners[2].x, corners[3].x),
            between(corners[0].y, corners[1].y, corners[2].y, corners[3].y)};
    };
    put(texture.page.get(), texture.region,
        {at(frame.x, frame.y), at(frame.right(), frame.y), at(frame.x, frame.bottom()), at(frame.right(), frame.bottom())},
        four(inked(ink.colour, ink.alpha * m_alpha)), ink.blend);
}

void Painter::quad(const Page& page, const Rectangle& region, const Rectangle& place, Ink ink)
{
    put(&page, region, cornersOf(place), four(inked(ink.colour, ink.alpha * m_alpha)), ink.blend);
}

void Painter::fill(const Rectangle& place, Ink ink)
{
    put(nullptr, {}, cornersOf(place), four(inked(ink.colour, ink.alpha * m_alpha)), ink.blend);
}

void Painter::fill(const Rectangle& place, Colour colour, const std::array<float, 4>& alphas)
{
    put(nullptr, {}, cornersOf(place),
        {inked(colour, alphas[0] * m_alpha), inked(colour, alphas[1] * m_alpha), inked(colour, alphas[2] * m_alpha),
            inked(colour, alphas[3] * m_alpha)},
        Blend::Normal);
}

void Painter::put(const Page* page, const Rectangle& region, const std::array<Point, 4>& corners,
    const std::array<std::uint32_t, 4>& colours, Blend blend)
{
    Vertex* vertex = next(page);
    const float toU = page ? FarEdge / float(page->width()) : 0, toV = page ? FarEdge / float(page->height()) : 0;
    const auto left = static_cast<std::uint16_t>(region.x * toU + .5f),
               right = static_cast<std::uint16_t>(region.right() * toU + .5f);
    const auto top = static_cast<std::uint16_t>(region.y * toV + .5f),
               bottom = static_cast<std::uint16_t>(region.bottom() * toV + .5f);
    const auto number = page ? page->m_number : std::uint8_t(0);
    const auto solid = static_cast<std::uint8_t>(page ? 0 : 255),
               cover = static_cast<std::uint8_t>(blend == Blend::Add ? 0 : 255);
    for (std::size_t i = 0; i < 4; ++i) {
        const Point at = m_matrix * corners[i];
        vertex[i] = {at.x, at.y, i % 2 ? right : left, i < 2 ? top : bottom, colours[i], number, solid, cover, 0};
    }
}

// Room for one more quad, in a batch that knows its page.
Painter::Vertex* Painter::next(const Page* page)
{
    constexpr int MostVertices = 65536; // what 16-bit indices reach
    const auto first = int(m_vertices.size());
    const auto fits = [&](Batch& batch) {
        if (batch.clip != m_clip || first - batch.firstVertex >= MostVertices)
            return false;
        if (!page)
            return true;
        const auto end = batch.pages.begin() + batch.pageCount;
        if (std::find(batch.pages.begin(), end, page) != end)
            return true;
        if (batch.pageCount == MostPages
            || std::any_of(batch.pages.begin(), end, [&](const Page* other) { return other->m_number == page->m_number; }))
            return false;
        batch.pages[std::size_t(batch.pageCount++)] = page;
        return true;
    };
    if (m_batches.empty() || !fits(m_batches.back()))
        m_batches.push_back({{page}, page ? 1 : 0, first, m_clip});
    m_vertices.resize(m_vertices.size() + 4);
    return &m_vertices[std::size_t(first)];
}

void Painter::node(const Node& node)
{
    if (!node.m_visible || node.m_alpha <= 0)
        return;
    const auto matrix = m_matrix;
    const auto alpha = m_alpha;
    const auto clip = m_clip;
    m_matrix = m_matrix * node.matrix();
    m_alpha *= node.m_alpha;
    if (node.m_clip) {
        const auto own = m_matrix.around(*node.m_clip);
        m_clip = m_clip ? intersection(*m_clip, own) : own;
    }
    if (!m_clip || (m_clip->width > 0 && m_clip->height > 0)) {
        if (node.m_effect)
            node.m_effect->draw(*this, node, node.m_changed);
        else
            contents(node);
        node.m_changed = false;
    }
    m_matrix = matrix;
    m_alpha = alpha;
    m_clip = clip;
}

void Painter::contents(const Node& node)
{
    node.draw(*this);
    for (const auto& child : node.m_children)
        this->node(*child);
}
