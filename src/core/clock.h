#pragma once
#include <algorithm>
#include <cstdint>

// The time as the program sees it. Tests use a clock that they move themselves.
class Clock {
public:
    virtual ~Clock() = default;
    virtual std::int64_t now() const = 0; // whole milliseconds since the start, for timers and motion
    virtual std::int64_t sinceEpoch() const = 0; // milliseconds since 1970, UTC; the player may set it at any time
    // Milliseconds that never jump, to measure how long something lasts. They go on while the device sleeps; now() may not.
    virtual std::int64_t uptime() const = 0;
    virtual int utcOffset() const = 0; // minutes that local time is ahead of UTC
};

// Turns a duration that others have sent into milliseconds. `unit` says how many milliseconds one of it lasts: 1000 for seconds.
// The result is at most ten years, so that adding it to a time never overflows.
inline std::int64_t boundedMilliseconds(std::int64_t duration, std::int64_t unit = 1)
{
    constexpr std::int64_t TenYears = 315'360'000'000;
    return std::clamp<std::int64_t>(duration, 0, TenYears / unit) * unit;
}
