#pragma once
#include <cstdint>

enum class Face : std::uint8_t { Regular, Bold, Fallback, FallbackBold };

// A character that a face can draw. Lengths are for text of size 1.
struct Glyph {
    Face face = Face::Regular;
    std::uint16_t number = 0; // counts in each face, in the order in which they were first asked for; 0 is the empty box
    float advance = 0;
};
