#include "core/loop.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <stdexcept>
#include <string>

TEST_CASE("core: timers run in the order of their times, and what a task adds waits for the next turn")
{
    TestClock clock;
    Loop loop(clock);
    Lifetime owner;
    std::string ran;
    loop.after(20, owner, [&] { ran += 'b'; });
    loop.after(10, owner, [&] {
        ran += 'a';
        loop.nextFrame(owner, [&] { ran += 'n'; });
    });
    clock.time += 30;
    loop.turn();
    CHECK(ran == "ab");
    loop.turn();
    CHECK(ran == "abn");
    CHECK(!loop.untilNext());
}

TEST_CASE("core: a timer may be started again or destroyed inside its own task")
{
    TestClock clock;
    Loop loop(clock);
    int count = 0;
    auto timer = std::make_unique<Timer>(loop);
    timer->every(10, [&] {
        if (++count == 2)
            timer->once(5, [&] {
                count += 10;
                timer.reset();
            });
    });
    for (const auto end = clock.time + 100; clock.time <= end; clock.time += 5)
        loop.turn();
    CHECK(count == 12);
}

TEST_CASE("core: a task that throws does not keep the next one from running")
{
    TestClock clock;
    Loop loop(clock);
    const Lifetime owner;
    bool ran = false;
    const ExpectedLog expected("Uncaught error: bang");
    loop.nextFrame(owner, [] { throw std::runtime_error("bang"); });
    loop.nextFrame(owner, [&] { ran = true; });
    loop.post([] { throw std::runtime_error("bang"); });
    loop.turn();
    CHECK(ran);
}
