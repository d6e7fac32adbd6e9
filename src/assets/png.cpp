#include "assets/png.h"
#include <array>
#include <cstdlib>
#include <cstring>
#include <zlib.h>

namespace {
constexpr std::string_view SIGNATURE = "\x89PNG\r\n\x1A\n";
constexpr std::size_t CHUNK_START = 8; // length and type, before the content of a chunk
constexpr std::size_t CHUNK_FRAME = CHUNK_START + 4; // with the checksum behind the content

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
    // Some programs pack a few bytes more than the picture needs, or leave out the checksum at the end.
    bool isWhole() const { return m_stream.avail_out == 0 && m_result != Z_DATA_ERROR; }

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

// Restores a row, which is stored as differences to its neighbours. `to` may overlap `from` if it begins before `from`. `pixel`
// is the size of a pixel in bytes; where it is a constant, this is much faster.
template <class Size>
bool restoreRow(Size pixel, int filter, const std::uint8_t* from, const std::uint8_t* above, std::uint8_t* to, std::size_t size)
{
    const auto each = [=](auto guess) {
        for (std::size_t i = 0; i < std::min<std::size_t>(pixel, size); ++i)
            to[i] = static_cast<std::uint8_t>(from[i] + guess(0, above[i], 0));
        for (std::size_t i = pixel; i < size; ++i)
            to[i] = static_cast<std::uint8_t>(from[i] + guess(to[i - pixel], above[i], above[i - pixel]));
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

// How a file stores its pixels.
struct Format {
    std::size_t width, height;
    std::size_t depth; // bits of a value
    std::size_t values; // of a pixel: 1 for a grey or a number of the palette, 3 for a colour, and one more with alpha
    bool hasPalette, isInterlaced;

    std::size_t rowSize(std::size_t pixels) const { return (pixels * values * depth + 7) / 8; }
    bool isNarrow() const { return values == 1 && depth <= 8; } // a pixel is one number of up to 8 bits
};

std::optional<Format> formatOf(std::string_view header)
{
    constexpr std::size_t Indexed = 3, Values[]{1, 0, 3, 1, 2, 0, 4}; // by the kind of pixels
    const auto depth = static_cast<std::uint8_t>(header[8]), kind = static_cast<std::uint8_t>(header[9]);
    const auto values = kind < std::size(Values) ? Values[kind] : 0;
    const bool isPart = depth == 1 || depth == 2 || depth == 4; // of a byte
    if (values == 0 || !(depth == 8 || (isPart && values == 1) || (depth == 16 && kind != Indexed)))
        return std::nullopt;
    return Format{number(header), number(header.substr(4)), depth, values, kind == Indexed, header[12] != 0};
}

// Every so many pixels of every so many rows.
struct Part {
    std::size_t x, y, stepX, stepY;
    std::size_t width = 0, height = 0; // how many pixels and rows it has
};

// An interlaced picture comes in up to seven parts, any other in one.
std::vector<Part> partsOf(const Format& format)
{
    std::vector<Part> parts{{0, 0, 1, 1}};
    if (format.isInterlaced)
        parts = {{0, 0, 8, 8}, {4, 0, 8, 8}, {0, 4, 4, 8}, {2, 0, 4, 4}, {0, 2, 2, 4}, {1, 0, 2, 2}, {0, 1, 1, 2}};
    for (auto& part : parts) {
        part.width = (format.width + part.stepX - 1 - part.x) / part.stepX;
        part.height = (format.height + part.stepY - 1 - part.y) / part.stepY;
    }
    std::erase_if(parts, [](const Part& part) { return part.width == 0; });
    return parts;
}

// Restores all rows, which then follow each other without the numbers of their filters.
bool restore(std::vector<std::uint8_t>& rows, const std::vector<Part>& parts, const Format& format)
{
    const std::vector<std::uint8_t> nothing(format.rowSize(format.width));
    const auto pixel = std::max<std::size_t>(1, format.values * format.depth / 8);
    const auto* from = rows.data();
    auto* to = rows.data();
    for (const auto& part : parts) {
        const auto* above = nothing.data();
        const auto size = format.rowSize(part.width);
        const auto next = [&](auto bytes) { return restoreRow(bytes, *from, from + 1, above, to, size); };
        for (std::size_t y = 0; y < part.height; ++y, from += size + 1, to += size) {
            if (!(pixel == 1         ? next(std::integral_constant<std::size_t, 1>())
                        : pixel == 4 ? next(std::integral_constant<std::size_t, 4>())
                                     : next(pixel)))
                return false;
            above = to;
        }
    }
    rows.resize(static_cast<std::size_t>(to - rows.data()));
    return true;
}

using Rgba = std::array<std::uint8_t, 4>;

// Tells how stored pixels look.
class Colours {
public:
    explicit Colours(const Format& format)
        : m_format(format)
    {
        m_palette.fill({0, 0, 0, 255});
        const std::size_t white = (1u << std::min<std::size_t>(format.depth, 8)) - 1;
        for (std::size_t i = 0; i <= white && !format.hasPalette; ++i) {
            const auto grey = static_cast<std::uint8_t>(i * 255 / white);
            m_palette[i] = {grey, grey, grey, 255};
        }
    }
    void readPalette(std::string_view content)
    {
        for (std::size_t i = 0; i < std::min<std::size_t>(content.size(), 3 * 256); ++i)
            m_palette[i / 3][i % 3] = static_cast<std::uint8_t>(content[i]);
    }
    // The content gives alpha values for the palette, or else the one colour that is transparent, with two bytes for each value.
    void readTransparency(std::string_view content)
    {
        for (std::size_t i = 0; i < std::min<std::size_t>(content.size(), 256) && m_format.hasPalette; ++i)
            m_palette[i][3] = static_cast<std::uint8_t>(content[i]);
        if (m_format.hasPalette || content.size() != 2 * m_format.values)
            return;
        for (std::size_t i = 0; i < content.size(); ++i)
            if (m_format.depth == 16 || i % 2 == 1)
                m_hidden += content[i];
        if (m_format.isNarrow())
            m_palette[static_cast<std::uint8_t>(m_hidden[0])][3] = 0;
    }
    std::vector<std::uint8_t> paint(const std::vector<std::uint8_t>& rows, const std::vector<Part>& parts) const
    {
        const auto depth = m_format.depth, size = depth / 8, pixel = m_format.values * size; // in bytes
        if (depth == 8 && m_format.isNarrow())
            return paint(rows, parts, [&](const std::uint8_t* row, std::size_t x) { return m_palette[row[x]]; });
        if (m_format.isNarrow())
            return paint(rows, parts, [&](const std::uint8_t* row, std::size_t x) {
                const auto bit = x * depth;
                return m_palette[row[bit / 8] >> (8 - depth - bit % 8) & ((1u << depth) - 1)];
            });
        // Of two bytes, the first one is enough.
        const auto green = m_format.values < 3 ? 0 : size;
        return paint(rows, parts, [&](const std::uint8_t* row, std::size_t x) {
            const auto* at = row + x * pixel;
            const bool isHidden = !m_hidden.empty() && std::memcmp(at, m_hidden.data(), pixel) == 0;
            const auto alpha = m_format.values % 2 == 0 ? at[pixel - size] : std::uint8_t(isHidden ? 0 : 255);
            return Rgba{at[0], at[green], at[2 * green], alpha};
        });
    }

private:
    template <class ColourAt>
    std::vector<std::uint8_t> paint(
        const std::vector<std::uint8_t>& rows, const std::vector<Part>& parts, ColourAt colourAt) const
    {
        std::vector<std::uint8_t> rgba(m_format.width * m_format.height * 4);
        const auto* row = rows.data();
        for (const auto part : parts) // a copy is faster, since the compiler knows that no pixel changes it
            for (std::size_t y = 0; y < part.height; ++y, row += m_format.rowSize(part.width)) {
                auto* to = &rgba[((part.y + y * part.stepY) * m_format.width + part.x) * 4];
                for (std::size_t x = 0; x < part.width; ++x, to += part.stepX * 4) {
                    const Rgba colour = colourAt(row, x);
                    std::memcpy(to, colour.data(), colour.size());
                }
            }
        return rgba;
    }

    const Format& m_format;
    std::array<Rgba, 256> m_palette; // for narrow pixels, also if they are greys
    std::string m_hidden; // the wide pixel that is transparent, if there is one
};
}

std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide)
{
    constexpr std::size_t Header = 13;
    if (!bytes.starts_with(SIGNATURE) || bytes.size() < SIGNATURE.size() + CHUNK_FRAME + Header)
        return std::nullopt;
    const auto format = formatOf(bytes.substr(SIGNATURE.size() + CHUNK_START, Header));
    const auto limit = static_cast<std::size_t>(largestSide);
    if (!format || format->width == 0 || format->height == 0 || format->width > limit || format->height > limit)
        return std::nullopt;

    const auto parts = partsOf(*format);
    std::size_t size = 0;
    for (const auto& part : parts)
        size += (format->rowSize(part.width) + 1) * part.height; // each row begins with the number of its filter
    std::vector<std::uint8_t> rows(size);
    Inflater inflater(rows);
    Colours colours(*format);
    for (auto at = SIGNATURE.size(); at + CHUNK_FRAME <= bytes.size();) {
        const std::size_t length = number(bytes.substr(at));
        if (length > bytes.size() - at - CHUNK_FRAME)
            return std::nullopt;
        const auto kind = bytes.substr(at + 4, 4), content = bytes.substr(at + CHUNK_START, length);
        if (kind == "IEND")
            break; // some programs leave the rest of an older picture behind it
        if (kind == "IDAT") // packed pixels
            inflater.add(content);
        else if (kind == "PLTE")
            colours.readPalette(content);
        else if (kind == "tRNS")
            colours.readTransparency(content);
        at += CHUNK_FRAME + length;
    }
    if (!inflater.isWhole() || !restore(rows, parts, *format))
        return std::nullopt;
    const bool isReady = format->values == 4 && format->depth == 8 && !format->isInterlaced;
    return Bitmap{int(format->width), int(format->height), isReady ? std::move(rows) : colours.paint(rows, parts)};
}
