#pragma once
#include "core/clock.h"
#include <atomic>

// A clock that only the test moves. A server on its own thread may read it, too.
struct TestClock final : Clock {
    std::atomic<std::int64_t> time = 1'800'000'000'000; // the first moment of a round of lobby credits
    int offset = 0; // minutes that local time is ahead of UTC
    std::atomic<std::int64_t> setAhead = 0; // how far the player has set the clock ahead, in milliseconds
    std::atomic<std::int64_t> slept = 0; // how long the device has slept, in milliseconds
    std::int64_t now() const override { return time; }
    std::int64_t sinceEpoch() const override { return time + setAhead; }
    std::int64_t uptime() const override { return time + slept; }
    int utcOffset() const override { return offset; }
};
