#pragma once
#include "display/glyph.h"
#include "platform/device_font.h"
#include <string>
#include <unordered_map>
#include <vector>

// The words that the device's own font writes. Each has a number, as the glyphs of the packaged fonts do.
class DeviceWords {
public:
    explicit DeviceWords(DeviceFont* font)
        : m_font(font)
    {
    }
    // Removes from the start of the text what must be written in one piece, and returns it: a word whose letters join, a
    // letter with its accents, a smiley.
    static std::string_view take(std::string_view& text);
    static bool isFromRight(char32_t character); // its words are read from the right

    Glyph find(std::string_view word, bool bold); // its number is 0 if the device cannot write it
    DeviceFont::Picture draw(Face face, std::uint16_t number, float size) const;

private:
    DeviceFont* m_font;
    std::vector<std::string> m_words{""}; // each at its number; none has the number 0
    std::unordered_map<std::string, Glyph> m_found[2]; // the bold ones last
};
