#include "platform/headless/headless.h"
#include <GLES2/gl2.h>
#include <doctest/doctest.h>

namespace {
struct Flash final : Frames {
    bool changed = true;
    double seconds = 0;
    bool advance(double passed) override
    {
        seconds += passed;
        return std::exchange(changed, false);
    }
    bool isMoving() const override { return false; }
    void draw() override
    {
        glClearColor(1, 0.5f, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
};
}

TEST_CASE("platform: a headless app draws when its picture changes, and gives it as a picture")
{
    const auto platform = makeHeadlessPlatform({.width = 40, .height = 20});
    Flash flash;
    platform->setFrames(&flash);
    platform->pass(1000);
    CHECK(flash.seconds == doctest::Approx(1));
    CHECK(platform->loop().clock().now() == 1000);
    CHECK(platform->framesDrawn() == 1);

    platform->resize(30, 50);
    platform->pass(100);
    CHECK(platform->framesDrawn() == 2);
    const auto picture = platform->picture();
    REQUIRE(picture.rgba.size() == 30 * 50 * 4);
    CHECK(picture.rgba[0] == 255);
    CHECK(picture.rgba[1] == 128);
    CHECK(picture.rgba[picture.rgba.size() - 2] == 0);
}
