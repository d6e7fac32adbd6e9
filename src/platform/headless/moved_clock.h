#pragma once
#include "core/clock.h"

// Counts time in sixtieths of a millisecond, of which a frame has 1000, so that neither frames nor milliseconds are ever
// rounded.
class MovedClock final : public Clock {
public:
    static constexpr std::int64_t MILLISECOND = 60, FRAME = 1000;
    std::int64_t time = 0;

    std::int64_t now() const override { return time / MILLISECOND; }
    std::int64_t sinceEpoch() const override { return 1'750'000'000'000 + now(); } // a Sunday afternoon in June 2025
    std::int64_t uptime() const override { return now(); }
    int utcOffset() const override { return 0; }
};
