#include "core/png_writer.h"
#include <string_view>
#include <zlib.h>

std::string encodePng(int width, int height, std::span<const std::uint8_t> rgba)
{
    constexpr char FromLeft = 1; // each pixel is stored as its difference to the one before
    constexpr std::uint8_t Nothing[4]{};
    std::string rows((std::size_t(width) * 4 + 1) * std::size_t(height), '\0');
    char* to = rows.data();
    const auto* from = rgba.data();
    for (int y = 0; y < height; ++y) {
        *to++ = FromLeft;
        const auto* before = Nothing;
        for (int x = 0; x < width; ++x, before = from, from += 4) {
            for (int i = 0; i < 3; ++i)
                *to++ = char(from[i] - before[i]);
            *to++ = char(x == 0 ? 255 : 0); // all pixels are opaque, so only the first one differs from the one before
        }
    }
    auto size = compressBound(uLong(rows.size()));
    std::string packed(size, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()), uLong(rows.size()),
        Z_BEST_SPEED); // the player waits for it
    packed.resize(size);

    std::string file = "\x89PNG\r\n\x1A\n";
    const auto number = [](std::size_t value) {
        return std::string{char(value >> 24), char(value >> 16), char(value >> 8), char(value)};
    };
    const auto add = [&](const char* type, const std::string& data) {
        const auto content = type + data;
        file += number(data.size()) + content
            + number(crc32(0, reinterpret_cast<const Bytef*>(content.data()), static_cast<uInt>(content.size())));
    };
    constexpr std::string_view Kind("\x08\x06\0\0\0", 5); // a byte for each of four channels
    add("IHDR", number(std::size_t(width)) + number(std::size_t(height)) + std::string(Kind));
    add("IDAT", packed);
    add("IEND", {});
    return file;
}
