#include "shelf/core/base64.h"
#include <cstdint>

namespace Base64 {
namespace {
constexpr std::string_view LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
}

std::string encode(std::string_view bytes)
{
    std::string text;
    for (; !bytes.empty(); bytes.remove_prefix(bytes.size() < 3 ? bytes.size() : 3)) {
        std::uint32_t group = 0;
        for (std::size_t i = 0; i < 3; ++i)
            group = group << 8 | (i < bytes.size() ? static_cast<unsigned char>(bytes[i]) : 0);
        for (std::size_t i = 0; i < 4; ++i) // one byte fills two letters, two fill three, and three fill all four
            text += i <= bytes.size() ? LETTERS[group >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::optional<std::string> decode(std::string_view text)
{
    if (text.size() % 4 != 0)
        return std::nullopt;
    for (int fill = 0; fill < 2 && text.ends_with('='); ++fill)
        text.remove_suffix(1);
    std::string bytes;
    std::uint32_t bits = 0;
    int count = 0; // of the bits that wait for the rest of their byte
    for (const char letter : text) {
        const auto value = LETTERS.find(letter);
        if (value == LETTERS.npos)
            return std::nullopt;
        bits = bits << 6 | static_cast<std::uint32_t>(value);
        count += 6;
        if (count >= 8)
            bytes += static_cast<char>(bits >> (count -= 8));
    }
    return bytes;
}
}
