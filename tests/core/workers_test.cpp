#include "core/workers.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>
#include <new>
#include <semaphore>

TEST_CASE("core: work that throws has failed, and the next piece is done")
{
    for (const unsigned threads : {0u, 1u}) {
        CAPTURE(threads);
        TestClock clock;
        Loop loop(clock);
        std::counting_semaphore<> woken(0);
        loop.setWake([&] { woken.release(); });
        Workers workers(loop, threads);
        Lifetime owner;
        std::string answers;
        const auto take = [&](const Result<int>& result) { answers += result ? "7 " : result.error() + " "; };
        workers.run(
            owner, []() -> Result<int> { throw std::bad_alloc(); }, take);
        workers.run(
            owner, []() -> Result<int> { return 7; }, take);
        for (int i = 0; i < 2; ++i) {
            loop.turn(); // does the work where there are no threads
            REQUIRE(woken.try_acquire_for(std::chrono::minutes(1)));
        }
        loop.turn();
        CHECK(answers == "std::bad_alloc 7 ");
    }
}
