#pragma once
#include "core/clock.h"

struct MovedClock final : Clock {
    std::int64_t time = 0;
    std::int64_t now() const override { return time; }
    std::int64_t sinceEpoch() const override { return time; }
    int utcOffset() const override { return 0; }
};
