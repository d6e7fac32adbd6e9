#pragma once
#include "display/node.h"
#include "display/text_layout.h"

class Fonts;

// All texts are laid out once, and then drawn from the font sheets at whole pixels. So a text is cheap to draw, and an
// outline, glow or shadow around it is no more than a second set of glyphs. Touches go to what lies below the text.
class Text : public Node {
protected:
    explicit Text(Fonts& fonts)
        : m_fonts(fonts)
    {
        setTouchable(false);
    }
    void draw(Painter& painter) const override;
    void lay(const TextLayout::Box& box);

    std::vector<TextRun> m_runs;
    TextLayout m_layout;
    float m_top = 0; // of the first line

private:
    void drawPiece(Painter& painter, const TextLayout::Piece& piece) const;

    Fonts& m_fonts;
    std::optional<Lifetime> m_awaited; // while a font that it needs is on its way
};
