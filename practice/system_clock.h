#pragma once
#include "core/clock.h"
#include <chrono>
#include <ctime>

namespace practice {
class SystemClock final : public Clock {
public:
    std::int64_t now() const override { return count(std::chrono::steady_clock::now() - m_start); }
    std::int64_t sinceEpoch() const override { return count(std::chrono::system_clock::now().time_since_epoch()); }
    int utcOffset() const override
    {
        const auto time = std::time(nullptr);
        std::tm local{};
        localtime_r(&time, &local);
        return static_cast<int>(local.tm_gmtoff / 60);
    }

private:
    template <class Duration> static std::int64_t count(Duration duration)
    {
        return std::chrono::duration_cast<std::chrono::milliseconds>(duration).count();
    }
    std::chrono::steady_clock::time_point m_start = std::chrono::steady_clock::now();
};
}
