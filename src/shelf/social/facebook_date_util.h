#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// Times as the social network writes them, in milliseconds since 1970.
namespace FacebookDateUtil {
// Reads seconds since 1970, a day such as "12/25/2012" or "12/25" (of the year 1900), or a time: "2012-05-01T10:00:00+0200",
// where all that follows the day may be missing. The time is local unless the text names a zone. Returns none for any other
// text, and for a day that does not exist.
std::optional<std::int64_t> stringToDate(std::string_view value);
constexpr std::int64_t dateToUnix(std::int64_t date) // in seconds
{
    return date / 1000;
}
}
