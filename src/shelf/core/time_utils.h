#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Spans of time, in milliseconds.
namespace TimeUtils {
inline constexpr int MILLISECOND = 1, SECOND = 1000 * MILLISECOND, MINUTE = 60 * SECOND, HOUR = 60 * MINUTE, DAY = 24 * HOUR;

struct Parts {
    int days, hours, minutes, seconds, milliseconds;
};
Parts parseTime(std::uint32_t milliseconds);

// Each of DD, D, HH, H, MM, M, SS, S, mmm (milliseconds), mm (hundredths) and m (tenths) is filled in once.
std::string getTimeString(std::uint32_t milliseconds, std::string_view format = "DD:HH:MM:SS:mmm");

// These take a time whose unit is unknown. A time above `refTime` counts as milliseconds, and one below it as seconds.
constexpr double getSeconds(double time, double refTime = 250)
{
    return time > refTime ? time / SECOND : time;
}
constexpr double getMilliseconds(double time, double refTime = 100)
{
    return time < refTime ? time * SECOND : time;
}
}
