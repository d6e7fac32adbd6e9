#include "shelf/core/byte_utils.h"
#include <algorithm>

Result<std::uint32_t> BitArray::readUnsignedBits(int bits)
{
    if (bits < 1 || bits > 31)
        return Failure{"bit value must be between 1 and 31, inclusive"};
    if (m_bytes.size() * 8 - m_bit < static_cast<std::size_t>(bits))
        return Failure{"end of data"};
    std::uint32_t value = 0;
    for (const auto end = m_bit + static_cast<std::size_t>(bits); m_bit < end; ++m_bit)
        value = value << 1 | (static_cast<unsigned char>(m_bytes[m_bit / 8]) >> (7 - m_bit % 8) & 1);
    return value;
}

Result<std::int32_t> BitArray::readBits(int bits)
{
    const auto value = readUnsignedBits(bits);
    if (!value)
        return Failure{value.error()};
    const auto number = static_cast<std::int32_t>(*value);
    const bool isNegative = *value >> (bits - 1);
    return isNegative ? static_cast<std::int32_t>(number - (std::int64_t{1} << bits)) : number;
}

namespace ByteUtils {
Result<std::vector<std::int32_t>> parseNumbers(std::string_view bytes, Read type)
{
    const std::size_t size = type == Read::Integer ? 4 : 1;
    if (bytes.size() % size != 0)
        return Failure{"end of data"};
    std::vector<std::int32_t> values;
    for (; !bytes.empty(); bytes.remove_prefix(size)) {
        std::uint32_t value = 0;
        for (const char byte : bytes.substr(0, size))
            value = value << 8 | static_cast<unsigned char>(byte);
        values.push_back(type == Read::Integer ? static_cast<std::int32_t>(value)
                : type == Read::Byte           ? static_cast<std::int8_t>(value)
                                               : value != 0);
    }
    return values;
}

Result<std::uint8_t> readBits(std::string_view bytes, std::size_t position, int length)
{
    if (length > 8)
        return Failure{"Bit lengths > 8 not supported at this time"};
    unsigned value = 0;
    for (int i = 0; i < std::max(length, 1); ++i)
        if (const auto bit = position + static_cast<std::size_t>(i); bit / 8 < bytes.size())
            value |= (static_cast<unsigned char>(bytes[bit / 8]) >> (bit % 8) & 1u) << i;
    return static_cast<std::uint8_t>(value);
}
}
