#include "controls/momentum.h"
#include <doctest/doctest.h>

TEST_CASE("controls: momentum takes the same path whatever the length of a frame, and never leaves its ends for long")
{
    const struct {
        std::string what;
        float from, speed;
        std::optional<float> target;
        float rest;
    } cases[] = {
        {"coasts and stops by friction", 100, 600, {}, 394},
        {"is caught at the end", 900, 2000, {}, 1000},
        {"is caught at the beginning", 100, -3000, {}, 0},
        {"comes back from beyond the end", 1080, 0, {}, 1000},
        {"is pulled to a page, against its speed", 500, -800, 600, 600},
        {"is not sent beyond its end", 500, 0, 5000, 1000},
    };
    for (const auto& c : cases) {
        CAPTURE(c.what);
        float after400ms[2] = {}, furthest = c.from;
        for (const int frames : {120, 25}) { // a second
            Momentum momentum;
            momentum.setEnd(1000);
            momentum.hold(c.from);
            if (c.target)
                momentum.pullTo(*c.target, c.speed);
            else
                momentum.coast(c.speed);
            for (int i = 0; momentum.isMoving(); ++i) {
                REQUIRE(i < 4 * frames);
                momentum.step(1.0 / frames);
                furthest = std::max(furthest, std::max(momentum.position(), 1000 - momentum.position()));
                if ((i + 1) * 10 == 4 * frames)
                    after400ms[frames == 25] = momentum.position();
            }
            CHECK(momentum.position() == doctest::Approx(c.rest).epsilon(0.005));
        }
        CHECK(after400ms[0] == doctest::Approx(after400ms[1]).epsilon(0.001));
        CHECK(furthest < 1100);
    }
}
