#include "platform/web/web_font.h"
#include <array>
#include <cstdlib>
#include <string>

extern "C" {
float web_word_width(const char* word, bool isBold);
std::uint8_t* web_word(const char* word, bool isBold, float size, int* place);
}

float WebFont::width(std::string_view word, bool bold)
{
    return web_word_width(std::string(word).c_str(), bold);
}

DeviceFont::Picture WebFont::write(std::string_view word, bool bold, float size)
{
    std::array<int, 4> place{};
    auto* const pixels = web_word(std::string(word).c_str(), bold, size, place.data());
    const auto [left, top, width, height] = place;
    Picture picture{left, top, width, height, {pixels, pixels + std::ptrdiff_t(width) * height * 4}};
    std::free(pixels);
    return picture;
}
