#pragma once
#include "core/clock.h"
#include <chrono>

class SystemClock final : public Clock {
public:
    std::int64_t now() const override;
    std::int64_t sinceEpoch() const override;
    std::int64_t uptime() const override;
    int utcOffset() const override;

private:
    std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();
};
