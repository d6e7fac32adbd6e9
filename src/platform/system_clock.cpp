#include "platform/system_clock.h"
#include <ctime>

using namespace std::chrono;

std::int64_t SystemClock::now() const
{
    return duration_cast<milliseconds>(steady_clock::now() - m_start).count();
}
std::int64_t SystemClock::sinceEpoch() const
{
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}
std::int64_t SystemClock::uptime() const
{
#ifdef CLOCK_BOOTTIME
    timespec time{};
    if (clock_gettime(CLOCK_BOOTTIME, &time) == 0)
        return std::int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
#endif
    return now(); // a browser has only one clock that never jumps
}

int SystemClock::utcOffset() const
{
    const auto time = std::time(nullptr);
    std::tm local{};
    localtime_r(&time, &local);
    return static_cast<int>(local.tm_gmtoff / 60);
}
