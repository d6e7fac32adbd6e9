#include "assets/asset.h"
#include "assets/png.h"
#include "assets/small_png.h"
#include <doctest/doctest.h>
#include <png.h>
#include <random>

namespace {
// Writes random pixels. Each byte is one of three, so that some pixels are the transparent one, which is all zeros.
Bytes writtenPng(int width, int height, int depth, int kind, bool isInterlaced, std::minstd_rand& random)
{
    Bytes file;
    auto* png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    auto* info = png_create_info_struct(png);
    const auto write = [](png_structp self, png_bytep data, std::size_t size) {
        static_cast<Bytes*>(png_get_io_ptr(self))->append(reinterpret_cast<char*>(data), size);
    };
    png_set_write_fn(png, &file, write, nullptr);
    png_set_IHDR(png, info, png_uint_32(width), png_uint_32(height), depth, kind,
        isInterlaced ? PNG_INTERLACE_ADAM7 : PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    if (kind == PNG_COLOR_TYPE_PALETTE) {
        std::vector<png_color> colours(std::size_t(1) << depth);
        for (auto& colour : colours)
            colour = {png_byte(random()), png_byte(random()), png_byte(random())};
        const png_byte alphas[]{0, 128};
        png_set_PLTE(png, info, colours.data(), int(colours.size()));
        png_set_tRNS(png, info, alphas, 2, nullptr);
    } else if (!(kind & PNG_COLOR_MASK_ALPHA)) {
        const png_color_16 hidden{};
        png_set_tRNS(png, info, nullptr, 0, &hidden);
    }
    std::vector<Bytes> rows(std::size_t(height), Bytes(std::size_t(width) * 8, '\0'));
    std::vector<png_bytep> pointers;
    for (auto& row : rows) {
        for (auto& byte : row)
            byte = "\0\x5A\xFF"[random() % 3];
        pointers.push_back(reinterpret_cast<png_bytep>(row.data()));
    }
    png_set_rows(png, info, pointers.data());
    png_write_png(png, info, PNG_TRANSFORM_IDENTITY, nullptr);
    png_destroy_write_struct(&png, &info);
    return file;
}

Bitmap readByOthers(const Bytes& file)
{
    std::string_view rest = file;
    auto* png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    auto* info = png_create_info_struct(png);
    png_set_read_fn(png, &rest, [](png_structp self, png_bytep data, std::size_t size) {
        auto& left = *static_cast<std::string_view*>(png_get_io_ptr(self));
        left.copy(reinterpret_cast<char*>(data), size);
        left.remove_prefix(size);
    });
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    png_read_png(png, info, PNG_TRANSFORM_STRIP_16 | PNG_TRANSFORM_EXPAND | PNG_TRANSFORM_GRAY_TO_RGB, nullptr);
    Bitmap bitmap{int(png_get_image_width(png, info)), int(png_get_image_height(png, info)), {}};
    for (int y = 0; y < bitmap.height; ++y) {
        const auto* row = png_get_rows(png, info)[y];
        bitmap.rgba.insert(bitmap.rgba.end(), row, row + bitmap.width * 4);
    }
    png_destroy_read_struct(&png, &info, nullptr);
    return bitmap;
}
}

TEST_CASE("assets: pictures of every kind are read as by other programs")
{
    std::minstd_rand random;
    for (const int kind :
        {PNG_COLOR_TYPE_GRAY, PNG_COLOR_TYPE_GRAY_ALPHA, PNG_COLOR_TYPE_PALETTE, PNG_COLOR_TYPE_RGB, PNG_COLOR_TYPE_RGBA})
        for (const int depth : {1, 2, 4, 8, 16}) {
            const bool hasOneValue = kind == PNG_COLOR_TYPE_GRAY || kind == PNG_COLOR_TYPE_PALETTE;
            if ((depth < 8 && !hasOneValue) || (depth == 16 && kind == PNG_COLOR_TYPE_PALETTE))
                continue;
            for (const bool isInterlaced : {false, true})
                for (const auto& [width, height] : {std::pair(1, 1), std::pair(3, 6), std::pair(21, 13)}) {
                    CAPTURE(kind);
                    CAPTURE(depth);
                    CAPTURE(isInterlaced);
                    const auto file
                        = writtenPng(width, height, depth, kind, isInterlaced, random) + "what an older file has left there";
                    const auto own = decodePng(file, 4096);
                    REQUIRE(own);
                    CHECK(own->width == width);
                    CHECK(own->rgba == readByOthers(file).rgba);
                }
        }
    CHECK(decodePicture(pngOf(3, 2, 200, "more than the pixels, as some programs write it")));
}

TEST_CASE("assets: broken pictures do no harm")
{
    std::minstd_rand random;
    const Bytes good[]{writtenPng(5, 4, 8, PNG_COLOR_TYPE_RGBA, false, random),
        writtenPng(9, 9, 2, PNG_COLOR_TYPE_PALETTE, true, random), writtenPng(5, 4, 16, PNG_COLOR_TYPE_RGB, true, random)};
    for (std::size_t i = 0; i < 9000; ++i) {
        auto bad = good[i % 3];
        if (random() % 3 == 0)
            bad.resize(random() % bad.size());
        if (!bad.empty())
            bad[random() % bad.size()] = static_cast<char>(random());
        if (const auto picture = decodePicture(bad))
            CHECK(picture->rgba.size() == std::size_t(picture->width * picture->height * 4));
    }
}
