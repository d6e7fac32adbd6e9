#include "display/painter.h"
#include "display/effect.h"
#include "display/node.h"
#include "display/renderer.h"

namespace {
// The bytes red, green, blue, alpha, with the alpha multiplied in.
std::uint32_t inked(Colour colour, float alpha, Blend blend)
{
    const auto share = static_cast<std::uint32_t>(std::clamp(alpha, 0.f, 1.f) * 255 + .5f);
    const std::uint32_t channels = blend == Blend::Add ? 0xFFFFFF : 0xFFFFFFFF;
    if (colour == 0xFFFFFF)
        return share * 0x01010101u & channels; // white, as most are: each byte is the alpha
    const auto channel = [&](int shift) { return ((colour >> shift & 255) * share + 127) / 255; };
    return (channel(16) | channel(8) << 8 | channel(0) << 16 | share << 24) & channels;
}

// Where the corners of a quad's picture lie on its sheet.
std::array<std::uint32_t, 4> placesOf(const Rectangle& region)
{
    const auto edge
        = [](float pixels) { return static_cast<std::uint32_t>(static_cast<int>(pixels * Vertex::PIXEL_PARTS + .5f)); };
    const auto left = edge(region.x), right = edge(region.right());
    const auto top = edge(region.y) << 16, bottom = edge(region.bottom()) << 16;
    return {left | top, right | top, left | bottom, right | bottom};
}
}

void Painter::start(const Matrix& place)
{
    m_place = {place, 1, {}};
    m_quads.clear();
    halo = nullptr;
}

void Painter::picture(const Texture& texture, const Ink& ink)
{
    quad(*texture.sheet, texture.region, texture.frame, ink);
}

void Painter::picture(const Texture& texture, const Rectangle& place, const Ink& ink)
{
    const float x = place.width / texture.size.width, y = place.height / texture.size.height;
    const Rectangle& frame = texture.frame;
    quad(*texture.sheet, texture.region, {place.x + frame.x * x, place.y + frame.y * y, frame.width * x, frame.height * y}, ink);
}

void Painter::stretched(const Texture& texture, const std::array<Point, 4>& corners, const Ink& ink)
{
    const auto at = [&](float x, float y) {
        const float u = x / texture.size.width, v = y / texture.size.height;
        const auto between = [](Point from, Point to, float part) {
            return Point{from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part};
        };
        return m_place.matrix * between(between(corners[0], corners[1], u), between(corners[2], corners[3], u), v);
    };
    // The GPU draws triangles. If two opposite sides differ in length, the picture would break along the diagonal. So it is
    // drawn in strips with so few pixels of difference that nobody sees it.
    constexpr float Unseen = 2;
    constexpr int MostStrips = 16;
    const Point skew = corners[0] + corners[3] - corners[1] - corners[2];
    const int strips = std::clamp(int(std::ceil((std::abs(skew.x) + std::abs(skew.y)) / Unseen)), 1, MostStrips);
    const auto rgba = inked(ink.colour, ink.alpha * m_place.alpha, ink.blend);
    const Rectangle& frame = texture.frame; // the part that the atlas has kept
    const float width = texture.region.width / float(strips), step = frame.width / float(strips);
    for (int i = 0; i < strips; ++i) {
        const float left = frame.x + step * float(i), right = left + step;
        const auto places = placesOf({texture.region.x + width * float(i), texture.region.y, width, texture.region.height});
        const std::uint32_t content = texture.sheet->m_content;
        auto* quad = m_quads.add({texture.sheet.get(), m_place.clip});
        quad[0] = {at(left, frame.y), places[0], rgba, content};
        quad[1] = {at(right, frame.y), places[1], rgba, content};
        quad[2] = {at(left, frame.bottom()), places[2], rgba, content};
        quad[3] = {at(right, frame.bottom()), places[3], rgba, content};
    }
}

void Painter::quad(const Sheet& sheet, const Rectangle& region, const Rectangle& place, const Ink& ink)
{
    put(sheet, region, place, inked(ink.colour, ink.alpha * m_place.alpha, ink.blend));
}

void Painter::fill(const Rectangle& place, const Ink& ink)
{
    quad(m_renderer.white(), {0, 0, 1, 1}, place, ink);
}

void Painter::fill(const Rectangle& place, Colour colour, const std::array<float, 4>& alphas)
{
    auto* corners = put(m_renderer.white(), {0, 0, 1, 1}, place, 0);
    for (const float alpha : alphas)
        corners++->rgba = inked(colour, alpha * m_place.alpha, Blend::Normal);
}

// Returns the corners of the new quad.
Vertex* Painter::put(const Sheet& sheet, const Rectangle& region, const Rectangle& place, std::uint32_t rgba)
{
    const auto places = placesOf(region);
    const Matrix& matrix = m_place.matrix;
    const Point from = matrix * Point{place.x, place.y};
    const Point right{matrix.a * place.width, matrix.b * place.width}, down{matrix.c * place.height, matrix.d * place.height};
    const std::uint32_t content = sheet.m_content;
    auto* quad = m_quads.add({&sheet, m_place.clip});
    quad[0] = {from, places[0], rgba, content};
    quad[1] = {from + right, places[1], rgba, content};
    quad[2] = {from + down, places[2], rgba, content};
    quad[3] = {from + right + down, places[3], rgba, content};
    return quad;
}

// Steps from the parent's place into the node's. Returns false if nothing of the node can be seen.
bool Painter::enter(const Node& node, const Place& outer)
{
    m_place.matrix = outer.matrix * node.matrix();
    m_place.alpha = outer.alpha * node.m_alpha;
    m_place.clip = outer.clip;
    return !node.m_clip || clip(*node.m_clip);
}

// Takes a clip in the node's coordinates. Returns false if nothing is left.
bool Painter::clip(const Rectangle& own)
{
    const auto pixel = [](float edge) { return static_cast<std::int16_t>(roundHalfUp(std::clamp(edge, -32768.f, 32767.f))); };
    const auto place = m_place.matrix.around(own);
    m_place.clip = m_place.clip & Clip{pixel(place.x), pixel(place.y), pixel(place.right()), pixel(place.bottom())};
    return !m_place.clip.isEmpty();
}

void Painter::node(const Node& node)
{
    const Place outer = m_place;
    if (node.isShown() && enter(node, outer)) {
        if (node.m_effect)
            node.m_effect->draw(*this, node, true); // true: settle() may have cleared the marks that would tell of a change
        else
            contents(node);
    }
    m_place = outer;
}

void Painter::contents(const Node& node)
{
    node.draw(*this);
    for (const auto& child : node.m_children)
        this->node(*child);
}
