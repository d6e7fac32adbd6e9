#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// Times as the social network writes them, in milliseconds since 1970.
namespace FacebookDateUtil {
// Seconds since 1970; "12/25/2012", or "12/25" of the year 1900; "2012-05-01T10:00:00+0200", in which all behind the day may be
// left out. Local, unless it names its zone. Nothing: it is none of these, or there is no such day.
std::optional<std::int64_t> stringToDate(std::string_view value);
constexpr std::int64_t dateToUnix(std::int64_t date)
{
    return date / 1000;
}
}
