#include "assets/asset.h"
#include "assets/png.h"
#include "assets/small_png.h"
#include <doctest/doctest.h>
#include <fstream>
#include <random>

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#pragma GCC diagnostic pop

TEST_CASE("assets: the game's own pictures are read as any reader does, and broken ones do no harm")
{
    for (const auto* name : {"package/assets/atlases/kvb/phone/kvb_phone_x1_0.png", // with 256 colours; the other has more
             "remote/poker/online/shared/kvb/phone/x1/kvb_phone_x1_1-0_en.png"}) {
        std::ifstream file(std::string("build/") + name, std::ios::binary);
        const Bytes good{std::istreambuf_iterator<char>(file), {}};
        auto own = decodePng(good, 4096);
        REQUIRE(own);
        int width = 0, height = 0, channels = 0;
        const std::unique_ptr<stbi_uc, void (*)(void*)> other(
            stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(good.data()), int(good.size()), &width, &height, &channels, 4),
            free);
        CHECK(own->width == width);
        CHECK(own->rgba == std::vector<std::uint8_t>(other.get(), other.get() + width * height * 4));
    }

    const auto small = pngOf(5, 4, 77);
    std::minstd_rand random;
    for (int i = 0; i < 3000; ++i) {
        auto bad = small.substr(0, small.size() - (i % 3 ? 0 : random() % small.size()));
        if (!bad.empty())
            bad[random() % bad.size()] = static_cast<char>(random());
        if (const auto picture = decodePicture(bad))
            CHECK(picture->rgba.size() == std::size_t(picture->width * picture->height * 4));
    }
}
