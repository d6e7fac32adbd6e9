#pragma once
#include "display/texture.h"
#include <string>

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

struct TextFormat {
    std::string font = {}; // empty: the game's own; "_sans": the one that stands in where that has no glyph
    float size = 12;
    Colour colour = 0;
    Align align = Align::Left;
    bool bold = false, underline = false;
    std::string language = {}; // travels with the text; all scripts share one baseline and one set of forms
    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};
