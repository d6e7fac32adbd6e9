#include "shelf/core/num_utils.h"
#include "core/geometry.h"
#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <fmt/format.h>
#include <random>

namespace NumUtils {
double random()
{
    static std::mt19937 source{std::random_device()()};
    return std::uniform_real_distribution(0.0, 1.0)(source);
}

double randomNumber(double min, double max)
{
    return random() * (max - min + 1) + min;
}

std::optional<int> randomInteger(int min, int max, std::vector<int> exclude)
{
    std::sort(exclude.begin(), exclude.end());
    exclude.erase(std::unique(exclude.begin(), exclude.end()), exclude.end());
    std::erase_if(exclude, [&](int number) { return number < min || number > max; });
    const auto left = std::int64_t{max} - min + 1 - static_cast<std::int64_t>(exclude.size());
    if (left <= 0)
        return std::nullopt;
    auto number = min + static_cast<std::int64_t>(random() * static_cast<double>(left));
    for (const int excluded : exclude) // each excluded number up to here moves the result up by one
        number += number >= excluded;
    return static_cast<int>(number);
}

std::string intLength(double number, int minLength)
{
    return fmt::format("{:0{}}", static_cast<std::uint32_t>(static_cast<std::int64_t>(number)), minLength);
}

double round(double number, int decimalPlaces)
{
    const double power = std::pow(10.0, decimalPlaces);
    return roundHalfUp(number * power) / power;
}

double valueInRange(double number, double min, double max, bool exclusive)
{
    if (max < min)
        std::swap(min, max);
    const double span = max - min + exclusive;
    if (!(span > 0))
        return min;
    if (number < min)
        number += std::ceil((min - number) / span) * span;
    if (number > max)
        number -= std::ceil((number - max) / span) * span;
    return number;
}

std::string addCommas(double number)
{
    const double magnitude = std::abs(number);
    constexpr int MostPlaces = 325; // of the smallest number
    std::string text; // with as few places behind the point as still give this very number
    for (int places = 0; places < MostPlaces && (text.empty() || std::strtod(text.c_str(), nullptr) != magnitude); ++places)
        text = fmt::format("{:.{}f}", magnitude, places);
    const auto point = std::min(text.find('.'), text.size());
    return (number < 0 ? "-" : "") + groupedDigits(text.substr(0, point)) + text.substr(point);
}

std::string monetaryFormat(std::int64_t amount, std::string_view currency, std::int64_t trimDecimalAt)
{
    return moneyText(amount, currency, trimDecimalAt >= 0 && amount / 100 >= trimDecimalAt ? Cents::Cut : Cents::Show);
}

std::int64_t parseLong(std::string_view text)
{
    std::int64_t whole = 0; // a real number would lose the last digits of an id
    const auto* end = text.data() + text.size();
    if (const auto read = std::from_chars(text.data(), end, whole); read.ec == std::errc() && read.ptr == end)
        return whole;
    const std::string copy(text);
    char* rest = nullptr;
    const double number = std::ceil(std::strtod(copy.c_str(), &rest));
    constexpr double Limit = 9.2e18; // what lies beyond fits no 64 bits
    return copy.empty() || *rest || std::isnan(number) ? 0 : static_cast<std::int64_t>(std::clamp(number, -Limit, Limit));
}
}
