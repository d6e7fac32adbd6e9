#pragma once
#include "core/numbers.h"
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Numbers for general use; those that the game's own screens show are made by core/numbers.h.
namespace NumUtils {
inline constexpr double PI = 3.14159265358979323846;
inline constexpr double THOUSAND = 1e3, MILLION = 1e6, BILLION = 1e9, TRILLION = 1e12, QUADRILLION = 1e15;

double random(); // from 0 to below 1; for play, not for secrets
double randomNumber(double min, double max); // below max + 1, so that without its fraction it may be `max`
std::optional<int> randomInteger(int min, int max, std::vector<int> exclude = {}); // `max` too; none: all are excluded

std::string intLength(double number, int minLength); // "07"; the number is cut to a std::uint32_t
double round(double number, int decimalPlaces = 0); // halves go up
// Wraps around, as an angle does. With `exclusive`, `min` and `max` are different places, as the months 1 and 12 are.
double valueInRange(double number, double min, double max, bool exclusive = false);

std::string addCommas(double number); // "-1,234.5"
// "$1,234.50" of an amount in hundredths, if `currency` is "$". An amount of `trimDecimalAt` dollars or more is written without
// cents. If `trimDecimalAt` is negative, every amount has cents.
std::string monetaryFormat(std::int64_t amount, std::string_view currency = "", std::int64_t trimDecimalAt = -1);
inline std::string conciseFormat(
    std::int64_t number, int maxLength = 3, bool addCommas = false, bool limitIncludesSymbol = false, bool isMonetary = false)
{
    return shortNumber(number, {maxLength, addCommas, limitIncludesSymbol, isMonetary});
}
std::int64_t parseLong(std::string_view text); // rounded up; 0: it is no number
}
