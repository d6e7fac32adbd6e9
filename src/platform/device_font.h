#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

// The device's own sans-serif font, for characters that no packaged font has. It writes whole words: in their reading
// direction, with joined letters where the script has them, and with smileys in colour.
class DeviceFont {
public:
    // `left` and `top` are the way from the pen on the baseline to the picture's top left corner.
    struct Picture {
        int left = 0, top = 0, width = 0, height = 0;
        std::vector<std::uint8_t> rgba = {}; // white, unless the word has colours of its own
    };
    virtual ~DeviceFont() = default;
    virtual float width(std::string_view word, bool bold) = 0; // for size 1; 0 if this device cannot write the word
    virtual Picture write(std::string_view word, bool bold, float size) = 0; // `size` in pixels
};
