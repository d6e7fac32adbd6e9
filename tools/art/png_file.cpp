#include "png_file.h"
#include <algorithm>
#include <array>
#include <libimagequant.h>
#include <memory>
#include <optional>
#include <png.h>
#include <span>
#include <stdexcept>

namespace {
constexpr int GOOD_ENOUGH = 80; // the library's mark, at most 100, from which on 256 colours are enough for a picture
constexpr float GRAIN = 0.5f; // imitates colours that are left out; 1 is the most, which hardly looks better and packs badly
constexpr int LARGEST_WHOLE = 3 << 20; // pixels: on a larger page there is too much for 256 colours to serve it all
constexpr int PIECE = 512; // pixels a side

using Bytes = std::vector<std::uint8_t>;

struct PngFile {
    int width, height;
    Bytes bytes; // for each pixel red, green, blue and alpha, or an index into the palette
    liq_palette palette = {}; // empty if `bytes` holds colours
};

// Returns the picture as a PNG has it: its colours are no longer multiplied by alpha.
PngFile straight(const Pixels& picture)
{
    PngFile image{picture.width, picture.height, {}};
    image.bytes.reserve(picture.argb.size() * 4);
    for (const auto pixel : picture.argb) {
        const unsigned alpha = pixel >> 24;
        for (const int shift : {16, 8, 0}) {
            const unsigned value = pixel >> shift & 255;
            image.bytes.push_back(alpha ? (value * 255 + alpha / 2) / alpha : 0);
        }
        image.bytes.push_back(alpha);
    }
    return image;
}

// Light that falls from above shows all its shades in the first row. A picture that lacks some of them has rings around the
// light.
std::vector<liq_color> shadesOfLight(const PngFile& image)
{
    std::vector<liq_color> shades;
    for (int x = image.width / 2 + 1; x < image.width; ++x) { // both halves are alike
        const auto* pixel = &image.bytes[std::size_t(x) * 4];
        const int step = std::abs(pixel[0] - pixel[-4]); // warm light changes most in its red
        if (pixel[3] < 255 || step > 1)
            return {}; // it is no light
        if (step == 1)
            shades.push_back({pixel[0], pixel[1], pixel[2], 255});
    }
    return shades;
}

// Returns the picture with at most 256 colours, or none if it would then look worse than `quality`.
std::optional<PngFile> reduced(const PngFile& image, int quality)
{
    const auto free = [](auto* object, auto destroy) { return std::shared_ptr<void>(object, [=](void*) { destroy(object); }); };
    auto* const options = liq_attr_create();
    const auto freeOptions = free(options, liq_attr_destroy);
    liq_set_quality(options, quality, 100);
    auto* const source = liq_image_create_rgba(options, image.bytes.data(), image.width, image.height, 0);
    const auto freeSource = free(source, liq_image_destroy);
    for (const auto& shade : shadesOfLight(image))
        liq_image_add_fixed_color(source, shade);
    liq_result* result = nullptr;
    if (liq_image_quantize(source, options, &result) != LIQ_OK)
        return std::nullopt;
    const auto freeResult = free(result, liq_result_destroy);
    liq_set_dithering_level(result, GRAIN);
    PngFile few{image.width, image.height, Bytes(image.bytes.size() / 4)};
    if (liq_write_remapped_image(result, source, few.bytes.data(), few.bytes.size()) != LIQ_OK)
        throw std::runtime_error("cannot reduce the colours");
    few.palette = *liq_get_palette(result);
    return few;
}

std::uint8_t closest(const liq_palette& palette, const std::uint8_t* pixel)
{
    const int alpha = pixel[3];
    const auto distance = [&](const liq_color& colour) {
        const auto part = [&](int wanted, int given) { return (wanted * alpha - given * colour.a) / 255; };
        const int red = part(pixel[0], colour.r), green = part(pixel[1], colour.g), blue = part(pixel[2], colour.b);
        return red * red + green * green + blue * blue + (alpha - colour.a) * (alpha - colour.a);
    };
    const std::span colours(palette.entries, palette.count);
    return std::uint8_t(std::ranges::min_element(colours, {}, distance) - colours.begin());
}

void removeGrain(const PngFile& image, PngFile& few, const std::vector<Area>& parts)
{
    for (const auto& part : parts)
        for (int y = part.y; y < part.y + part.height; ++y)
            for (int x = part.x; x < part.x + part.width; ++x) {
                const auto at = std::size_t(y) * image.width + x;
                few.bytes[at] = closest(few.palette, &image.bytes[at * 4]);
            }
}

// Gives each piece of the picture 256 colours of its own. They are many in all, yet neighbours repeat themselves, which packs
// well.
void reducePieces(PngFile& image)
{
    const auto row = [&](int x, int y) { return image.bytes.begin() + (std::ptrdiff_t(y) * image.width + x) * 4; };
    for (int top = 0; top < image.height; top += PIECE)
        for (int left = 0; left < image.width; left += PIECE) {
            PngFile piece{std::min(PIECE, image.width - left), std::min(PIECE, image.height - top), {}};
            for (int y = 0; y < piece.height; ++y)
                piece.bytes.insert(piece.bytes.end(), row(left, top + y), row(left + piece.width, top + y));
            const auto few = *reduced(piece, 0);
            for (int i = 0; const auto index : few.bytes) {
                const auto& [r, g, b, a] = few.palette.entries[index];
                std::ranges::copy(std::array{r, g, b, a}, row(left + i % piece.width, top + i / piece.width));
                ++i;
            }
        }
}

std::string written(const PngFile& image)
{
    std::string file;
    auto* png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr); // its errors end the program
    auto* info = png_create_info_struct(png);
    const auto append = [](png_structp to, png_bytep bytes, std::size_t size) {
        static_cast<std::string*>(png_get_io_ptr(to))->append(reinterpret_cast<char*>(bytes), size);
    };
    png_set_write_fn(png, &file, append, nullptr);
    png_set_compression_level(png, 9);
    png_set_filter(png, 0, PNG_FILTER_NONE); // the others are for smooth colours
    const auto count = image.palette.count;
    png_set_IHDR(png, info, image.width, image.height, 8, count ? PNG_COLOR_TYPE_PALETTE : PNG_COLOR_TYPE_RGBA,
        PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    if (count) {
        std::vector<png_color> colours;
        Bytes alphas;
        for (const auto& [r, g, b, a] : std::span(image.palette.entries, count)) {
            colours.push_back({r, g, b});
            alphas.push_back(a);
        }
        png_set_PLTE(png, info, colours.data(), int(count));
        png_set_tRNS(png, info, alphas.data(), int(count), nullptr);
    }
    png_write_info(png, info);
    const auto row = image.bytes.size() / image.height;
    for (int y = 0; y < image.height; ++y)
        png_write_row(png, image.bytes.data() + row * y);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return file;
}
}

std::string toPng(const Pixels& picture, const std::vector<Area>& smooth)
{
    auto image = straight(picture);
    if (image.width * image.height <= LARGEST_WHOLE)
        if (auto few = reduced(image, GOOD_ENOUGH)) {
            removeGrain(image, *few, smooth);
            return written(*few);
        }
    const auto exact = image.bytes;
    reducePieces(image);
    for (const auto& part : smooth)
        for (int y = part.y; y < part.y + part.height; ++y) {
            const auto start = (std::ptrdiff_t(y) * image.width + part.x) * 4;
            std::copy_n(exact.begin() + start, part.width * 4, image.bytes.begin() + start);
        }
    return written(image);
}
