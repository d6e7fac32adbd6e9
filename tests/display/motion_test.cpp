#include "display/motion.h"
#include "display/rolling_number.h"
#include <doctest/doctest.h>
#include <limits>
#include <string>
#include <vector>

namespace {
void pass(Motion& motion, double seconds, double step = 1.0 / 60)
{
    for (double left = seconds; left > 1e-9; left -= step)
        motion.advance(std::min(step, left));
}
}

TEST_CASE("display: a tween ends exactly at its value, whatever the frames")
{
    for (const double frame : {1.0 / 60, 0.07, 5.0})
        for (const Ease ease : {Ease::Linear, Ease::Out, Ease::InOut, Ease::BackIn, Ease::BackOut, Ease::BackInOut}) {
            CAPTURE(frame);
            Motion motion;
            Lifetime owner;
            float value = -1;
            int ends = 0;
            motion.tween(
                owner, {.seconds = 0.4, .delay = 0.6, .ease = ease}, 0.1f, 0.7f, [&](float v) { value = v; }, [&] { ++ends; });
            pass(motion, 0.59, std::min(frame, 0.59));
            CHECK(value == -1);
            pass(motion, 0.42, frame);
            CHECK(value == 0.7f);
            CHECK(ends == 1);
            CHECK(!motion.isMoving());
        }
}

TEST_CASE("display: eases follow their curves")
{
    struct Case {
        Ease ease;
        double quarter, half;
    };
    for (const auto& [curve, quarter, half] :
        std::vector<Case>{{Ease::Linear, 0.25, 0.5}, {Ease::InOut, 0.125, 0.5}, {Ease::Out, 0.578, 0.875},
            {Ease::BackIn, -0.0641, -0.0877}, {Ease::BackOut, 0.8174, 1.0877}, {Ease::BackInOut, -0.0438, 0.5}}) {
        CHECK(ease(curve, 0.25) == doctest::Approx(quarter).epsilon(0.001));
        CHECK(ease(curve, 0.5) == doctest::Approx(half).epsilon(0.001));
    }
}

TEST_CASE("display: a long frame makes all end calls, in the order of the ends")
{
    Motion motion;
    Lifetime owner, cancelled;
    std::string ends;
    const auto add = [&](const Lifetime& of, double seconds, char name) {
        motion.tween(
            of, {.seconds = seconds}, 0, 1, [](float) {}, [&ends, name] { ends += name; });
    };
    add(owner, 0.5, 'b');
    add(owner, 0.3, 'a');
    add(cancelled, 0.4, 'x');
    motion.tween(
        owner, {.seconds = 0.1}, 0, 1, [](float) {},
        [&] {
            cancelled.end();
            add(owner, 0, 'c'); // begins with the next frame
        });
    motion.advance(9);
    CHECK(ends == "ab");
    motion.advance(0.01);
    CHECK(ends == "abc");
}

TEST_CASE("display: a tween goes there and back without end until its owner goes")
{
    Motion motion;
    std::optional<Lifetime> owner(std::in_place);
    float value = -1;
    motion.tween(*owner, {.seconds = 1, .yoyo = true, .endless = true}, 10, 20, [&](float v) { value = v; });
    std::vector<float> seen;
    for (int i = 0; i < 5; ++i) {
        motion.advance(0.75);
        seen.push_back(value);
    }
    CHECK(seen == std::vector<float>{17.5f, 15, 12.5f, 20, 12.5f});
    owner.reset();
    CHECK(!motion.isMoving());
}

TEST_CASE("display: a rolling number rounds up, takes a new target midway and can jump")
{
    Motion motion;
    RollingNumber number(motion, 0);
    int steps = 0, ends = 0;
    const RollListener count{[&] { ++steps; }, [&] { ++ends; }};
    number.rollTo(1'000'000'000'001, count);
    motion.advance(0.25);
    CHECK(number.value() == 250'000'000'001); // 250,000,000,000.25
    number.rollTo(0, count);
    CHECK(number.value() == 250'000'000'001);
    pass(motion, 1.01);
    CHECK(number.value() == 0);
    CHECK(ends == 1);
    CHECK(steps == 20); // at every third frame, the 60th being the last

    number.rollTo(100, count);
    motion.advance(0.25);
    CHECK(number.finish(RollingNumber::Calls::Drop));
    CHECK(number.value() == 100);
    CHECK(ends == 1);
    number.rollTo(100, count); // nothing to count, but it holds for its second
    CHECK(number.finish());
    CHECK(ends == 2);
    CHECK(!number.finish());
    number.rollTo(5, {.onEnd = [&] { number.jumpTo(7); }});
    pass(motion, 1.01);
    CHECK(number.value() == 7);
    CHECK(!motion.isMoving());
    number.rollTo(9);
    number.jumpTo(8);
    CHECK(number.value() == 8);
    CHECK(!motion.isMoving());

    constexpr auto Most = std::numeric_limits<std::int64_t>::max();
    number.jumpTo(Most);
    number.rollTo(0);
    CHECK(number.value() > Most / 2);
    number.rollTo(Most);
    pass(motion, 1.01);
    CHECK(number.value() == Most);
}
