#pragma once
#include "display/texture.h"
#include <string>

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

struct TextFormat {
    float size = 12;
    Colour colour = 0;
    Align align = Align::Left;
    bool bold = false, underline = false;
    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};
