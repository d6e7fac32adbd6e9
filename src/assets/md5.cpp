#include "assets/md5.h"
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <fmt/format.h>

// The numbers and shifts are those of RFC 1321.
std::string md5(std::string_view text)
{
    constexpr std::size_t Block = 64, Length = 8; // bytes
    static constexpr int Turns[4][4]{{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
    std::array<std::uint32_t, 4> sum{0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476};

    // The algorithm takes whole blocks of 64 bytes: behind the text come a bit that is 1, zeros, and the text's length in bits.
    std::string padded(text);
    padded += '\x80';
    padded.resize((padded.size() + Length + Block - 1) / Block * Block);
    for (std::size_t i = 0; i < Length; ++i)
        padded[padded.size() - Length + i] = static_cast<char>(std::uint64_t{text.size()} * 8 >> 8 * i);

    for (std::size_t block = 0; block < padded.size(); block += Block) {
        std::array<std::uint32_t, 16> words{};
        for (std::size_t i = 0; i < Block; ++i)
            words[i / 4] |= std::uint32_t{static_cast<unsigned char>(padded[block + i])} << 8 * (i % 4);
        auto [a, b, c, d] = sum;
        for (unsigned i = 0; i < 64; ++i) {
            const unsigned round = i / 16;
            const auto mixed = round == 0 ? (b & c) | (~b & d)
                : round == 1              ? (d & b) | (~d & c)
                : round == 2              ? b ^ c ^ d
                                          : c ^ (b | ~d);
            const auto word = words[(round == 0 ? i : round == 1 ? 5 * i + 1 : round == 2 ? 3 * i + 5 : 7 * i) % 16];
            const auto constant = static_cast<std::uint32_t>(std::floor(std::abs(std::sin(i + 1.0)) * 0x1p32));
            const auto next = b + std::rotl(a + mixed + constant + word, Turns[round][i % 4]);
            a = d;
            d = c;
            c = b;
            b = next;
        }
        sum = {sum[0] + a, sum[1] + b, sum[2] + c, sum[3] + d};
    }
    std::string result;
    for (const auto part : sum)
        for (int i = 0; i < 4; ++i)
            result += fmt::format("{:02x}", part >> 8 * i & 255);
    return result;
}
