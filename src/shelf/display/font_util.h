#pragma once
#include "core/text.h"
#include "display/faces.h"

// Returns true if the font itself can write the text, so that no character comes from another font.
inline bool doesFontHaveGlyphs(Faces& faces, Face font, std::string_view text)
{
    constexpr std::u32string_view Blanks = U"\b\t\n\v\f\r \u00A0\u200B\u3000"; // need no picture
    while (!text.empty()) {
        const auto character = takeCharacter(text);
        const auto& glyph = faces.find(character, font);
        if (Blanks.find(character) == Blanks.npos && (glyph.number == 0 || glyph.face != font))
            return false;
    }
    return true;
}
