#include "kit/windows.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("kit: a window fades in, and nothing behind two windows shows while one takes the place of the other")
{
    constexpr Colour Red = 0xFF0000, Green = 0x00FF00, Blue = 0x0000FF;
    for (const bool goesFirst : {true, false}) {
        CAPTURE(goesFirst);
        Screen screen;
        screen.stage.setBackground(Green);
        auto& windows = screen.stage.add<Windows>();
        const auto open = [&](Colour colour) { return windows.open(Node::make<Box>(96, 64, colour)); };
        const auto green = [&] { return screen.pixel(10, 10) >> 8 & 255; };
        screen.nextPicture();
        const auto first = open(Red);
        screen.nextPicture();
        CHECK(green() > 0);
        screen.frames(9);
        screen.nextPicture();
        CHECK(screen.pixel(10, 10) == Red);

        if (goesFirst)
            first.close();
        open(Blue);
        first.close();
        for (int frame = 0; frame < 12; ++frame) {
            screen.nextPicture();
            CHECK(green() == 0);
        }
        CHECK(screen.pixel(10, 10) == Blue);
    }
}
