#pragma once
#include "platform/files.h"
#include <zlib.h>

// A picture of one colour, as the game's own art is stored. `rest` is packed behind its pixels.
inline Bytes pngOf(int width, int height, std::uint8_t red, const Bytes& rest = "")
{
    const auto number = [](std::size_t value) {
        Bytes bytes;
        for (int shift = 24; shift >= 0; shift -= 8)
            bytes += static_cast<char>(value >> shift);
        return bytes;
    };
    const auto chunk = [&](const Bytes& content) {
        const auto sum = crc32(0, reinterpret_cast<const Bytef*>(content.data()), static_cast<uInt>(content.size()));
        return number(content.size() - 4) + content + number(sum);
    };
    Bytes rows;
    for (int y = 0; y < height; ++y) {
        rows += '\0';
        for (int x = 0; x < width; ++x)
            rows += {static_cast<char>(red), 0, 0, '\xFF'};
    }
    rows += rest;
    Bytes packed(compressBound(rows.size()), '\0');
    auto size = static_cast<uLongf>(packed.size());
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()), rows.size());
    return "\x89PNG\r\n\x1A\n"
        + chunk("IHDR" + number(std::size_t(width)) + number(std::size_t(height)) + Bytes("\x08\x06\0\0\0", 5))
        + chunk("IDAT" + packed.substr(0, size)) + chunk("IEND");
}
