#include "assets/png.h"
#include <array>
#include <cstdlib>
#include <cstring>
#include <zlib.h>

namespace {
constexpr std::string_view SIGNATURE = "\x89PNG\r\n\x1A\n";
constexpr std::size_t CHUNK_START = 8; // length and type, before the content of a chunk
constexpr std::size_t CHUNK_FRAME = CHUNK_START + 4; // with the checksum behind the content
constexpr std::string_view RGBA("\x08\x06\0\0\0", 5), INDEXED("\x08\x03\0\0\0", 5); // depth, colours, packing, filters, interlace

std::uint32_t number(std::string_view bytes)
{
    std::uint32_t result = 0;
    for (int i = 0; i < 4; ++i)
        result = result << 8 | static_cast<unsigned char>(bytes[static_cast<std::size_t>(i)]);
    return result;
}

class Inflater {
public:
    explicit Inflater(std::vector<std::uint8_t>& out)
    {
        inflateInit(&m_stream);
        m_stream.next_out = out.data();
        m_stream.avail_out = static_cast<uInt>(out.size());
    }
    ~Inflater() { inflateEnd(&m_stream); }
    Inflater(const Inflater&) = delete;
    Inflater& operator=(const Inflater&) = delete;

    void add(std::string_view packed)
    {
        m_stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
        m_stream.avail_in = static_cast<uInt>(packed.size());
        m_result = inflate(&m_stream, Z_NO_FLUSH);
    }
    bool isWhole() const { return m_result == Z_STREAM_END && m_stream.avail_out == 0; }

private:
    z_stream m_stream{};
    int m_result = Z_OK;
};

// The guess of the filter that the format calls Paeth: whichever neighbour is nearest to left + above - corner.
std::uint8_t nearest(int left, int above, int corner)
{
    const int toLeft = std::abs(above - corner), toAbove = std::abs(left - corner),
              toCorner = std::abs(left + above - 2 * corner);
    return static_cast<std::uint8_t>(toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner);
}

// Restores a row, which is stored as differences to its neighbours. `to` may overlap `from` if it begins before `from`.
template <std::size_t Pixel>
bool restoreRow(int filter, const std::uint8_t* from, const std::uint8_t* above, std::uint8_t* to, std::size_t size)
{
    const auto each = [=](auto guess) {
        for (std::size_t i = 0; i < Pixel; ++i)
            to[i] = static_cast<std::uint8_t>(from[i] + guess(0, above[i], 0));
        for (std::size_t i = Pixel; i < size; ++i)
            to[i] = static_cast<std::uint8_t>(from[i] + guess(to[i - Pixel], above[i], above[i - Pixel]));
    };
    switch (filter) {
    case 0:
        each([](int, int, int) { return 0; });
        return true;
    case 1:
        each([](int left, int, int) { return left; });
        return true;
    case 2:
        each([](int, int up, int) { return up; });
        return true;
    case 3:
        each([](int left, int up, int) { return (left + up) / 2; });
        return true;
    case 4:
        each(nearest);
        return true;
    default:
        return false;
    }
}

using Palette = std::array<std::array<std::uint8_t, 4>, 256>;

std::vector<std::uint8_t> coloured(const std::vector<std::uint8_t>& indices, const Palette& palette)
{
    std::vector<std::uint8_t> rgba(indices.size() * 4);
    for (std::size_t i = 0; i < indices.size(); ++i)
        std::memcpy(&rgba[i * 4], &palette[indices[i]], 4);
    return rgba;
}
}

std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide)
{
    constexpr std::size_t Header = 13;
    if (!bytes.starts_with(SIGNATURE) || bytes.size() < SIGNATURE.size() + CHUNK_FRAME + Header)
        return std::nullopt;
    const auto header = bytes.substr(SIGNATURE.size() + CHUNK_START, Header);
    const auto width = number(header), height = number(header.substr(4));
    const auto limit = static_cast<std::uint32_t>(largestSide);
    const bool isIndexed = header.substr(8) == INDEXED;
    if ((!isIndexed && header.substr(8) != RGBA) || width == 0 || height == 0 || width > limit || height > limit)
        return std::nullopt;

    Bitmap bitmap{static_cast<int>(width), static_cast<int>(height), {}};
    const std::size_t row = std::size_t(width) * (isIndexed ? 1 : 4);
    auto& pixels = bitmap.rgba;
    pixels.resize((row + 1) * height); // each row begins with the number of its filter
    Inflater inflater(pixels);
    Palette palette;
    palette.fill({0, 0, 0, 255});
    for (auto at = SIGNATURE.size(); at + CHUNK_FRAME <= bytes.size();) {
        const std::size_t size = number(bytes.substr(at));
        if (size > bytes.size() - at - CHUNK_FRAME)
            return std::nullopt;
        const auto kind = bytes.substr(at + 4, 4), content = bytes.substr(at + CHUNK_START, size);
        // IDAT holds packed pixels, PLTE the colours of the palette, and tRNS their alpha values.
        if (kind == "IDAT")
            inflater.add(content);
        else if (kind == "PLTE")
            for (std::size_t i = 0; i < std::min<std::size_t>(size, 3 * 256); ++i)
                palette[i / 3][i % 3] = static_cast<std::uint8_t>(content[i]);
        else if (kind == "tRNS")
            for (std::size_t i = 0; i < std::min<std::size_t>(size, 256); ++i)
                palette[i][3] = static_cast<std::uint8_t>(content[i]);
        at += CHUNK_FRAME + size;
    }
    if (!inflater.isWhole())
        return std::nullopt;

    const std::vector<std::uint8_t> nothing(row);
    const auto* above = nothing.data();
    for (std::size_t y = 0; y < height; ++y) {
        const auto* stored = pixels.data() + y * (row + 1);
        auto* restored = pixels.data() + y * row;
        if (!(isIndexed ? restoreRow<1> : restoreRow<4>)(*stored, stored + 1, above, restored, row))
            return std::nullopt;
        above = restored;
    }
    pixels.resize(row * height);
    if (isIndexed)
        pixels = coloured(pixels, palette);
    return bitmap;
}
