#pragma once
#include "core/events.h"
#include "display/painter.h"
#include "display/shared_sheets.h"
#include "display/spread.h"

// A drawn glyph, or its halo, on a shared sheet.
struct GlyphImage {
    const Sheet* sheet = nullptr; // null if there is nothing to see
    std::uint16_t x = 0, y = 0, width = 0, height = 0;
    std::int16_t left = 0, top = 0; // from the pen on the baseline
    bool drawn = false;
    bool hasColours = false; // it has its own colours, not the text's
};

// One face at one size, drawn glyph by glyph as texts need them.
struct Strike {
    static constexpr int SHIFTS = 4; // places between two pixels at which glyphs are drawn, to keep them evenly spaced
    Face face;
    float size; // pixels
    Spread halo; // if there is none, the glyphs themselves are drawn
    std::vector<GlyphImage> images = {};
};

// The game's fonts: measures for the layout, and sheets with drawn glyphs. Glyphs are drawn at their real size in pixels, so
// only turned or very large texts rescale them. Texts share draw calls with all other pictures.
class Fonts : public EventDispatcher {
public:
    explicit Fonts(Files& files, DeviceFont* device = nullptr)
        : m_faces(files, device)
    {
    }
    Faces& faces() { return m_faces; }

    // FALLBACK_WANTED: a text needs the fallback font, which a web page does not bring along. FALLBACK_HERE: the font has come,
    // so such a text must be laid out again.
    static constexpr EventType<> FALLBACK_WANTED{"fallbackWanted"}, FALLBACK_HERE{"fallbackHere"};
    void setFallback(Bytes font)
    {
        m_faces.setFallback(std::move(font));
        dispatch(FALLBACK_HERE);
    }

    Strike& strike(Face face, float pixels, const Spread& halo, Renderer& renderer); // valid in this Renderer::round()
    const GlyphImage& image(Strike& strike, std::uint16_t glyph, int shift)
    {
        const auto index = std::size_t(glyph) * Strike::SHIFTS + std::size_t(shift);
        if (index >= strike.images.size() || !strike.images[index].drawn)
            draw(strike, index);
        return strike.images[index];
    }

private:
    void draw(Strike& strike, std::size_t index);

    Faces m_faces;
    SharedSheets m_sheets{1024};
    std::unordered_map<std::uint64_t, Strike> m_strikes;
    unsigned m_round = 0; // the last Renderer::round() in which the sheets were used
    Bitmap m_scratch;
};
