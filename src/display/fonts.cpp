#include "display/fonts.h"
#include "display/renderer.h"
#include <algorithm>
#include <cmath>

namespace {
constexpr float LARGEST_FONT = 200; // pixels; a larger text enlarges the glyphs of this size

// Sizes so close that nobody sees the difference share their glyphs: while a text grows, not every frame needs new ones.
float rounded(float pixels)
{
    const float step = pixels < 32 ? 0.5f : pixels < 64 ? 1 : 2;
    return std::clamp(std::round(pixels / step) * step, 1.f, LARGEST_FONT);
}
}

Strike& Fonts::strike(Face face, float pixels, const Spread& halo, Renderer& renderer)
{
    // Quads of this round use the sheets already. So when there are too many sheets, the next round begins without any.
    const bool isNewRound = std::exchange(m_round, renderer.round()) != renderer.round();
    if (m_sheets.hasTooMany()) {
        if (isNewRound) {
            m_strikes.clear();
            m_sheets.clear();
        } else {
            renderer.startAnew();
        }
    }
    const float size = rounded(pixels);
    const auto eighths = [](float value) { return std::uint64_t(std::clamp(value, 0.f, 500.f) * 8); };
    // Each of the four has its own bits.
    const auto key = std::uint64_t(face) | eighths(size) << 3 | eighths(halo.sigma) << 16 | eighths(halo.strength) << 32;
    const auto found = m_strikes.find(key);
    return found != m_strikes.end() ? found->second : m_strikes.emplace(key, Strike{face, size, halo}).first->second;
}

void Fonts::draw(Strike& strike, std::size_t index)
{
    if (index >= strike.images.size())
        strike.images.resize(index + 64); // with room for the next ones
    auto& image = strike.images[index];
    image.drawn = true;
    auto drawn = m_faces.draw(strike.face, static_cast<std::uint16_t>(index / Strike::SHIFTS), strike.size,
        float(index % Strike::SHIFTS) / Strike::SHIFTS);
    if (strike.halo)
        drawn = soften(drawn, strike.halo);
    if (drawn.pixels.empty())
        return;
    const auto place = m_sheets.take(drawn.width, drawn.height);
    m_scratch.width = drawn.width;
    m_scratch.height = drawn.height;
    const bool hasColours = !strike.halo && !drawn.rgba.empty();
    if (hasColours) {
        m_scratch.rgba = std::move(drawn.rgba);
    } else {
        m_scratch.rgba.assign(drawn.pixels.size() * 4, 255);
        for (std::size_t i = 0; i < drawn.pixels.size(); ++i)
            m_scratch.rgba[i * 4 + 3] = drawn.pixels[i];
    }
    place.sheet->write(place.x, place.y, m_scratch);
    image = {place.sheet.get(), std::uint16_t(place.x), std::uint16_t(place.y), std::uint16_t(drawn.width),
        std::uint16_t(drawn.height), std::int16_t(drawn.left), std::int16_t(drawn.top), true, hasColours};
}
