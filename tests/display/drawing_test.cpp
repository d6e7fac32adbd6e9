#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
TexturePtr plain(int width, int height, Colour colour, std::uint8_t alpha = 255)
{
    Bitmap pixels{width, height, {}};
    for (int i = 0; i < width * height; ++i)
        pixels.rgba.insert(
            pixels.rgba.end(), {std::uint8_t(colour >> 16), std::uint8_t(colour >> 8), std::uint8_t(colour), alpha});
    return makeTexture(std::move(pixels));
}
}

TEST_CASE("display: pictures and colours are drawn where their parents place them, in one draw call")
{
    Screen screen;
    auto& stage = screen.stage;
    stage.background = 0x102030;
    auto& holder = stage.add<Node>();
    holder.setPosition(10, 20);
    holder.setScale(2);
    holder.setAlpha(.5f);
    holder.add<Image>(plain(4, 4, 0xFF0000)).setPosition(1, 1);
    stage.add<Box>(10, 10, 0x00FF00);
    auto& tinted = stage.add<Image>(plain(4, 4, 0xFFFFFF));
    tinted.setX(50);
    tinted.setTint(0x8000FF);
    screen.frame();
    CHECK(screen.pixel(0, 0) == 0x00FF00);
    CHECK(screen.pixel(9, 9) == 0x00FF00);
    CHECK(screen.pixel(10, 10) == 0x102030);
    CHECK(screen.pixel(11, 22) == 0x102030);
    CHECK(screen.pixel(13, 23) == 0x881018);
    CHECK(screen.pixel(20, 22) == 0x102030);
    CHECK(screen.pixel(51, 1) == 0x8000FF);
    CHECK(screen.renderer.lastFrame().drawCalls == 1);
    CHECK(!stage.advance(0));
}
