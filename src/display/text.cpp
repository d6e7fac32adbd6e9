#include "display/text.h"
#include "display/fonts.h"
#include "display/halo.h"

void Text::lay(const TextLayout::Box& box)
{
    m_layout.lay(m_fonts.faces(), m_runs, box);
    m_awaited.reset();
    if (!m_layout.awaitsFont())
        return;
    m_fonts.on(Fonts::FALLBACK_HERE, m_awaited.emplace(), [this] {
        invalidate();
        redraw();
    });
    m_fonts.dispatch(Fonts::FALLBACK_WANTED);
}

void Text::draw(Painter& painter) const
{
    if (painter.halo == &Halo::ONLY_PICTURES) // only pictures get a halo this time
        return;
    for (const auto& piece : m_layout.pieces())
        drawPiece(painter, piece);
}

void Text::drawPiece(Painter& painter, const TextLayout::Piece& piece) const
{
    const auto& format = m_runs[piece.run].format;
    const auto* halo = painter.halo;
    const auto& place = painter.matrix();
    const float scale = std::sqrt(std::abs(place.a * place.d - place.b * place.c)), pixels = format.size * scale;
    if (pixels < 1)
        return;
    if (format.underline && !halo) {
        const float height = std::max(Faces::UNDERLINE_HEIGHT * format.size, 1 / scale); // thinner, it may fall between two rows
        painter.fill({piece.x, m_top + piece.baseline + Faces::UNDERLINE_TOP * format.size, piece.right - piece.x, height},
            {format.colour});
    }
    auto& strike = m_fonts.strike(piece.face, pixels, halo ? halo->spread(scale) : Spread{}, painter.renderer());
    const Ink ink = halo ? Ink{halo->colour, halo->alpha} : Ink{format.colour};
    const int step = strike.halo ? strike.halo.step() : 1; // a soft halo is kept in larger pixels
    const Point moved = halo ? halo->offset : Point{};
    const float baseline = m_top + piece.baseline + moved.y;
    const auto glyphs = m_layout.glyphs().subspan(std::size_t(piece.first), std::size_t(piece.count));

    const auto put = [&](const GlyphImage& image, float x, float y, float unitX, float unitY) {
        if (image.sheet)
            painter.quad(*image.sheet, {float(image.x), float(image.y), float(image.width), float(image.height)},
                {x + float(image.left * step) * unitX, y + float(image.top * step) * unitY, float(image.width * step) * unitX,
                    float(image.height * step) * unitY},
                image.hasColours ? Ink{} : ink);
    };
    const bool upright = place.b == 0 && place.c == 0 && place.a > 0 && place.d > 0;
    constexpr float Rounded = 0.9f; // a strike may be so much smaller just because its size is rounded
    if (!upright || strike.size < pixels * Rounded) { // turned, or larger than any strike: the glyphs are scaled
        const float unit = format.size / strike.size;
        for (const auto& glyph : glyphs)
            put(m_fonts.image(strike, glyph.number, 0), glyph.x + moved.x, baseline, unit, unit);
        return;
    }
    // The size of a screen's pixel in the label's own coordinates.
    const float unitX = 1 / place.a, unitY = 1 / place.d;
    const float y = (roundHalfUp(place.y + baseline * place.d) - place.y) * unitY;
    for (const auto& glyph : glyphs) {
        const float pen = roundHalfUp((place.x + (glyph.x + moved.x) * place.a) * Strike::SHIFTS); // in parts of a pixel
        const float whole = std::floor(pen / Strike::SHIFTS);
        put(m_fonts.image(strike, glyph.number, int(pen - whole * Strike::SHIFTS)), (whole - place.x) * unitX, y, unitX, unitY);
    }
}
