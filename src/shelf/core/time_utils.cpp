#include "shelf/core/time_utils.h"
#include <fmt/format.h>

namespace TimeUtils {
Parts parseTime(std::uint32_t milliseconds)
{
    const auto part = [&](int unit, std::uint32_t count) { return static_cast<int>(milliseconds / unit % count); };
    return {static_cast<int>(milliseconds / DAY), part(HOUR, 24), part(MINUTE, 60), part(SECOND, 60), part(MILLISECOND, 1000)};
}

std::string getTimeString(std::uint32_t milliseconds, std::string_view format)
{
    const auto time = parseTime(milliseconds);
    const struct {
        std::string_view mark;
        int number;
    } marks[]{{"DD", time.days}, {"D", time.days}, {"HH", time.hours}, {"H", time.hours}, {"MM", time.minutes},
        {"M", time.minutes}, {"SS", time.seconds}, {"S", time.seconds}, {"mmm", time.milliseconds},
        {"mm", time.milliseconds / 10}, {"m", time.milliseconds / 100}};
    std::string text(format);
    for (const auto& [mark, number] : marks)
        if (const auto place = text.find(mark); place != text.npos)
            text.replace(place, mark.size(), fmt::format("{:0{}}", number, mark.size()));
    return text;
}
}
