#include "assets/colour_text.h"
#include <charconv>

Colour colourFromText(std::string_view text)
{
    if (text.starts_with('#'))
        text.remove_prefix(1);
    if (text.starts_with("0x"))
        text.remove_prefix(2);
    Colour colour = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), colour, 16);
    return error == std::errc() && end == text.data() + text.size() ? colour & 0xFFFFFF : 0;
}
