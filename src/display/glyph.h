#pragma once
#include <cstdint>

// The last two are the device's own font, which joins and orders the letters itself: each of its glyphs is a whole word.
enum class Face : std::uint8_t { Regular, Bold, Fallback, FallbackBold, Device, DeviceBold };

// A character that a face can draw. Lengths are for text of size 1.
struct Glyph {
    Face face = Face::Regular;
    bool isAwaited = false; // its font is on its way
    // Each face counts its glyphs from 1, in the order in which they were first needed. 0: no face can draw the character.
    std::uint16_t number = 0;
    float advance = 0;
};
