#include "shelf/loading/movie_util.h"
#include "core/log.h"
#include "shelf/core/byte_utils.h"
#include <array>
#include <pugixml.hpp>
#include <zlib.h>

namespace {
constexpr std::size_t HEADER = 8;
constexpr std::string_view PLAIN = "VPM", PACKED = "VPZ";

// The result grows piece by piece, since the length that the file tells may be false.
std::optional<Bytes> unpacked(std::string_view packed)
{
    constexpr std::size_t Largest = 64 << 20;
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());
    if (inflateInit(&stream) != Z_OK)
        return std::nullopt;
    Bytes result;
    std::array<char, 1 << 14> piece;
    int state = Z_OK;
    while (state == Z_OK && result.size() < Largest) {
        stream.next_out = reinterpret_cast<Bytef*>(piece.data());
        stream.avail_out = static_cast<uInt>(piece.size());
        state = inflate(&stream, Z_NO_FLUSH);
        result.append(piece.data(), piece.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    return state == Z_STREAM_END ? std::optional(std::move(result)) : std::nullopt;
}

// To read beyond the end gives zeros and sets `isBroken`.
class MovieReader {
public:
    explicit MovieReader(std::string_view bytes)
        : m_bits(bytes)
    {
    }
    std::int32_t bits(int count) { return checked(m_bits.readBits(count)); }
    std::uint32_t unsignedBits(int count) { return checked(m_bits.readUnsignedBits(count)); }
    std::uint32_t number(int bytes) // the lowest byte first
    {
        std::uint32_t value = 0;
        for (int i = 0; i < bytes; ++i)
            value |= unsignedBits(8) << (8 * i);
        return value;
    }
    std::string_view take(std::size_t size)
    {
        const auto rest = m_bits.rest();
        isBroken |= size > rest.size();
        m_bits = BitArray(rest.substr(std::min(size, rest.size())));
        return rest.substr(0, size);
    }
    void align() { m_bits.align(); }

    bool isBroken = false;

private:
    template <class Number> Number checked(const Result<Number>& number)
    {
        isBroken |= !number;
        return number.value_or(0);
    }
    BitArray m_bits;
};

struct MovieTag {
    std::uint32_t type, length;
};
MovieTag readTag(MovieReader& reader)
{
    const auto word = reader.number(2); // the type in 10 bits, then the length in 6
    const auto length = word & 63;
    constexpr std::uint32_t IsLong = 63; // in place of a length: the true one follows in 4 bytes
    return {word >> 6, length == IsLong ? reader.number(4) : length};
}
}

Result<XmlPtr> MovieUtil::parseMetaData(const Bytes& bytes)
{
    constexpr std::uint32_t Attributes = 69, Metadata = 77; // types of tags
    const bool isPacked = bytes.starts_with(PACKED);
    if ((!isPacked && !bytes.starts_with(PLAIN)) || bytes.size() < HEADER)
        return Failure{"no movie, or packed in an unknown way"};
    const auto body = isPacked ? unpacked(std::string_view(bytes).substr(HEADER)) : bytes.substr(HEADER);
    if (!body)
        return Failure{"damaged"};

    MovieReader reader(*body);
    const auto bitsPerEdge = static_cast<int>(reader.unsignedBits(5));
    std::array<std::int32_t, 4> edges{}; // left, right, top, bottom
    for (auto& edge : edges)
        edge = reader.bits(bitsPerEdge);
    reader.align();
    // The pace has 8 bits behind the point.
    const auto pace = reader.number(2) >> 8, frames = reader.number(2);
    Logger("MovieUtil")
        .debug("View Size: {x}, {y}, {w}, {h}, FrameRate: {pace}, Total Frames: {frames}",
            {{"x", edges[0]}, {"y", edges[2]}, {"w", std::int64_t{edges[1]} - edges[0]}, {"h", std::int64_t{edges[3]} - edges[2]},
                {"pace", pace}, {"frames", frames}});

    if (readTag(reader).type != Attributes)
        return Failure{"First tag was NOT file attributes - meta data could not be parsed"};
    reader.unsignedBits(3); // how it is drawn
    const bool hasMetadata = reader.unsignedBits(1);
    reader.unsignedBits(4); // its language, and whether it uses the network
    const auto reserved = reader.unsignedBits(24);
    if (!hasMetadata || reserved != 0)
        return Failure{hasMetadata ? "the file's attributes are broken" : "the file holds no metadata"};

    auto tag = readTag(reader);
    while (tag.type != Metadata && !reader.isBroken) {
        reader.take(tag.length);
        tag = readTag(reader);
    }
    const auto xml = reader.take(tag.length);
    auto document = std::make_shared<pugi::xml_document>();
    if (reader.isBroken || !document->load_buffer(xml.data(), xml.size()))
        return Failure{"Reached end of byte array and did not locate meta data"};
    return XmlPtr(document);
}
