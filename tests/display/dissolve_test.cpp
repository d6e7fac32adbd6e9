#include "display/images.h"
#include "display/sheet.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
constexpr Colour RED = 0xFF0000, GREEN = 0x00FF00, BLUE = 0x0000FF;
int red(Colour colour)
{
    return int(colour >> 16);
}
int green(Colour colour)
{
    return int(colour >> 8 & 255);
}
int blue(Colour colour)
{
    return int(colour & 255);
}
}

TEST_CASE("display: one screen dissolves into the next, and nothing that was between them or lies below shines through")
{
    Screen screen;
    screen.stage.setBackground(GREEN);
    auto* shown = &screen.stage.add<Box>(96, 64, RED);
    screen.nextPicture();
    const auto replace = [&](Colour colour) {
        screen.stage.dissolve();
        shown->remove();
        shown = &screen.stage.add<Box>(96, 64, colour);
    };
    replace(GREEN);
    replace(BLUE);
    Colour before = RED;
    for (int frame = 1; frame <= 8; ++frame) {
        screen.nextPicture();
        const auto now = screen.pixel(10, 10);
        CAPTURE(frame);
        CHECK(blue(now) > blue(before));
        CHECK(green(now) == 0);
        CHECK(red(now) + blue(now) == doctest::Approx(255).epsilon(0.01));
        before = now;
    }
    CHECK(screen.stage.isMoving());
    screen.frames(2);
    screen.nextPicture();
    CHECK(screen.pixel(10, 10) == BLUE);
    CHECK_FALSE(screen.stage.isMoving());
    const int drawn = screen.platform->framesDrawn();
    screen.frames(5);
    CHECK(screen.platform->framesDrawn() == drawn);
}

TEST_CASE("display: a screen whose first frame takes long is still dissolved into")
{
    Screen screen;
    auto& old = screen.stage.add<Box>(96, 64, RED);
    screen.nextPicture();
    screen.stage.dissolve();
    old.remove();
    for (int frame = 0; frame < 3; ++frame) {
        screen.stage.advance(0.4);
        screen.platform->picture();
        CHECK(screen.stage.isMoving());
    }
}

TEST_CASE("display: a window that does not keep its picture is given it once more, though what it showed has gone")
{
    Screen screen;
    const Size window{96, 64};
    const auto draw = [&](float keptAlpha) {
        screen.renderer.setKept(keptAlpha);
        screen.renderer.draw(screen.stage, {}, window, GREEN, Renderer::Before::Clear);
        const auto pixel = screen.renderer.read({10, 10, 1, 1}).rgba;
        return Colour(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    };
    auto& picture = screen.stage.add<Image>(makeTexture(Bitmap{1, 1, {255, 0, 0, 255}}));
    picture.setScale(96);
    CHECK(draw(0) == RED);
    picture.remove();
    Node::endFrame();
    screen.renderer.keepPicture(window, GREEN, Renderer::Before::Clear);
    CHECK(draw(1) == RED);
    CHECK(draw(0) == GREEN);
}
