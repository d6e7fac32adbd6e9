#pragma once
#include "core/result.h"
#include <cstddef>
#include <cstdint>
#include <string_view>
#include <vector>

// Bits and bytes of files and messages that have a format of their own.

constexpr std::uint32_t colorRGB(std::uint32_t red, std::uint32_t green, std::uint32_t blue)
{
    return blue + (green << 8) + (red << 16);
}

// Reads numbers of any width, the highest bit first. To read beyond the end is a failure.
class BitArray {
public:
    explicit BitArray(std::string_view bytes)
        : m_bytes(bytes)
    {
    }
    Result<std::uint32_t> readUnsignedBits(int bits); // 1 to 31
    Result<std::int32_t> readBits(int bits); // the same, with a sign
    void align() { m_bit = (m_bit + 7) / 8 * 8; } // goes on with the next whole byte
    std::string_view rest() const { return m_bytes.substr(m_bit / 8); } // from the byte that is being read

private:
    std::string_view m_bytes;
    std::size_t m_bit = 0;
};

namespace ByteUtils {
enum class Read { Integer, Byte, Boolean }; // Integer: four bytes, the highest first
Result<std::vector<std::int32_t>> parseNumbers(std::string_view bytes, Read type);

constexpr double kilobytes(double bytes)
{
    return bytes / 1024;
}
constexpr double megabytes(double bytes)
{
    return kilobytes(bytes) / 1024;
}

// Reads up to 8 bits, and at least one, from the bit `position` on. Unlike BitArray, this takes the lowest bit of a byte first,
// and reads zeros beyond the end.
Result<std::uint8_t> readBits(std::string_view bytes, std::size_t position, int length);
}
