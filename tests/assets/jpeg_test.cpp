#include "assets/asset.h"
#include <doctest/doctest.h>
#include <turbojpeg.h>

TEST_CASE("assets: a JPEG is shown whether it holds colours, greys or inks, also with a small flaw, but only if it is whole")
{
    struct Case {
        int format, sampling;
        std::array<int, 4> shown;
    };
    for (const auto& c : {Case{TJPF_RGBA, TJSAMP_420, {200, 100, 50, 255}}, Case{TJPF_RGBA, TJSAMP_GRAY, {124, 124, 124, 255}},
             Case{TJPF_CMYK, TJSAMP_444, {200, 100, 50, 255}}}) {
        constexpr int Width = 20, Height = 10;
        std::vector<std::uint8_t> pixels;
        for (int i = 0; i < Width * Height; ++i)
            pixels.insert(pixels.end(), {200, 100, 50, 255});
        const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
        unsigned char* packed = nullptr;
        unsigned long size = 0;
        REQUIRE(tjCompress2(writer.get(), pixels.data(), Width, 0, Height, c.format, &packed, &size, c.sampling, 95, 0) == 0);
        const Bytes file(reinterpret_cast<const char*>(packed), size);
        tjFree(packed);

        const auto picture = decodePicture(file);
        REQUIRE(picture);
        CHECK(picture->width == Width);
        REQUIRE(picture->rgba.size() == pixels.size());
        for (std::size_t i = 0; i < 4; ++i)
            CHECK(picture->rgba[pixels.size() - 4 + i] == doctest::Approx(c.shown[i]).epsilon(0.02));
        const std::string_view end = "\xFF\xD9";
        CHECK(decodePicture(file.substr(0, file.size() - end.size()) + Bytes(3, '\0') + Bytes(end) + "\n"));
        CHECK_FALSE(decodePicture(file.substr(0, file.size() - end.size() - 4))); // the link was lost while it came
    }
}
