#include "shelf/social/facebook_date_util.h"
#include "shelf/core/time_utils.h"
#include <chrono>
#include <ctime>
#include <regex>
#include <string>

namespace {
using Match = std::match_results<std::string_view::const_iterator>;

int number(const Match& match, std::size_t group)
{
    return match[group].matched ? std::stoi(match[group].str()) : 0;
}

struct Moment {
    int year, month, day, hour = 0, minute = 0, second = 0;
};
std::optional<std::int64_t> millisecondsOf(Moment at, bool isLocal)
{
    using namespace std::chrono;
    if (at.year < 100)
        at.year += 1900;
    const auto day = year{at.year} / at.month / at.day;
    // A leap second has the number 60.
    if (!day.ok() || at.hour > 23 || at.minute > 59 || at.second > 60)
        return std::nullopt;
    const auto time = sys_days(day) + hours(at.hour) + minutes(at.minute) + seconds(at.second);
    if (!isLocal)
        return duration_cast<milliseconds>(time.time_since_epoch()).count();
    std::tm local{at.second, at.minute, at.hour, at.day, at.month - 1, at.year - 1900};
    local.tm_isdst = -1; // mktime() finds out whether it is summer time
    return std::int64_t(std::mktime(&local)) * TimeUtils::SECOND;
}
}

std::optional<std::int64_t> FacebookDateUtil::stringToDate(std::string_view value)
{
    // The groups of Iso: 1 to 6 are the time down to its seconds, 7 their fraction, 8 a "z" for UTC, 9 to 11 the zone.
    static const std::regex Seconds("\\d{1,12}"), Calendar("(\\d\\d)/(\\d\\d)(?:/(\\d{1,4}))?"),
        Iso("(\\d{4})-(\\d\\d)-(\\d\\d)(?:[ "
            "t](\\d\\d):(\\d\\d)(?::(\\d\\d)(?:\\.(\\d{1,9}))?)?(?:(z)|([+-])(\\d\\d):?(\\d\\d)?)?)?",
            std::regex::icase);
    if (value.size() > 40) // longer than any time
        return std::nullopt;
    Match match;
    const auto is = [&](const std::regex& form) { return std::regex_match(value.begin(), value.end(), match, form); };
    if (is(Seconds))
        return std::stoll(match.str()) * TimeUtils::SECOND;
    if (is(Calendar))
        return millisecondsOf({number(match, 3), number(match, 1), number(match, 2)}, true);
    if (!is(Iso))
        return std::nullopt;
    const bool hasZone = match[8].matched || match[9].matched;
    const auto time = millisecondsOf(
        {number(match, 1), number(match, 2), number(match, 3), number(match, 4), number(match, 5), number(match, 6)}, !hasZone);
    if (!time)
        return std::nullopt;
    const auto fraction = (match[7].str() + "000").substr(0, 3);
    const int ahead = number(match, 10) * TimeUtils::HOUR + number(match, 11) * TimeUtils::MINUTE;
    return *time + std::stoi(fraction) - (match[9].str() == "-" ? -ahead : ahead);
}
