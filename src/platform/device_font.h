#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

// The device's own sans-serif font, for what no packaged one has. It writes whole words: in the direction in which they are
// read, with their letters joined where they belong together, and smileys in their colours.
class DeviceFont {
public:
    // `left` and `top` lead from the pen on the baseline to the first pixel.
    struct Picture {
        int left = 0, top = 0, width = 0, height = 0;
        std::vector<std::uint8_t> rgba = {}; // white, where the word has no colours of its own
    };
    virtual ~DeviceFont() = default;
    virtual float width(std::string_view word, bool bold) = 0; // for size 1; 0: this device cannot write it
    virtual Picture write(std::string_view word, bool bold, float size) = 0; // in pixels
};
