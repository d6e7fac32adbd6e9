#pragma once
#include <cstdint>

// The time as the program sees it. Tests hand in one that they move themselves.
class Clock {
public:
    virtual ~Clock() = default;
    virtual std::int64_t now() const = 0;                // whole milliseconds since the start
    virtual std::int64_t sinceEpoch() const = 0;         // milliseconds since 1970, UTC
    virtual int utcOffset() const = 0;                   // minutes that local time is ahead of UTC
};
