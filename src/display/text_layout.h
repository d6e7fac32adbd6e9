#pragma once
#include "display/glyph.h"
#include "display/text_format.h"
#include <limits>
#include <span>
#include <vector>

class Faces;

// A text in one look. Several runs make a rich text, and follow each other without a break.
struct TextRun {
    std::string text;
    TextFormat format;
    friend bool operator==(const TextRun&, const TextRun&) = default;
};

// Breaks runs into lines and places their glyphs. It keeps its memory, so that a text that changes each frame allocates
// nothing.
class TextLayout {
public:
    struct Box {
        float width = std::numeric_limits<float>::infinity();
        bool fill = false; // lines are aligned in the whole width, else in that of the longest line
        Align align = Align::Left;
    };
    void lay(Faces& faces, std::span<const TextRun> runs, const Box& box);

    // Neighbouring characters in one line that share a look and a face.
    struct Piece {
        std::uint16_t run;
        Face face;
        int first, count; // in glyphs()
        float x, right, baseline;
    };
    struct PlacedGlyph {
        std::uint16_t number;
        float x;
    };
    std::span<const Piece> pieces() const { return m_pieces; }
    std::span<const PlacedGlyph> glyphs() const { return m_glyphs; }
    Size size() const { return m_size; } // as wide as the longest line
    // Returns the left end of the character and the top of its line. The number of characters gives the place behind the last
    // one. This works for a text in one look that is aligned at the left.
    Point placeOf(std::size_t character) const;
    float firstBaseline() const { return m_firstBaseline; }
    bool awaitsFont() const { return m_awaitsFont; } // true if some of it needs a font that is on its way

private:
    struct Character {
        char32_t code; // INNER if it is drawn in one piece with an earlier one
        std::uint16_t run;
        Glyph glyph;
        float x, right; // as if all stood in one line
    };
    struct Line {
        int first, end; // characters, without the blanks at the end
        float width;
    };
    void read(Faces& faces, std::span<const TextRun> runs);
    void breakLines(float width);
    void balanceLines();
    int lineEnd(int first, float width) const;
    void place(std::span<const TextRun> runs, const Box& box);
    void placeLine(const Line& line, Point start);
    void put(const Character& c, Point pen);
    int endFromRight(int first, const Line& line) const;

    static constexpr char32_t INNER = 0;

    std::vector<Character> m_characters;
    std::vector<Line> m_lines;
    std::vector<Piece> m_pieces;
    std::vector<PlacedGlyph> m_glyphs;
    Size m_size;
    float m_firstBaseline = 0;
    bool m_awaitsFont = false;
};
