#include "core/numbers.h"
#include <fmt/format.h>
#include <limits>

namespace {
constexpr std::int64_t limit(bool isNegative)
{
    return isNegative ? std::numeric_limits<std::int64_t>::min() : std::numeric_limits<std::int64_t>::max();
}
std::uint64_t magnitude(std::int64_t number)
{
    const auto bits = static_cast<std::uint64_t>(number);
    return number < 0 ? 0 - bits : bits; // -number would overflow for the smallest one
}
std::string_view sign(std::int64_t number)
{
    return number < 0 ? "-" : "";
}
}

std::int64_t cappedSum(std::int64_t a, std::int64_t b)
{
    std::int64_t sum = 0;
    return __builtin_add_overflow(a, b, &sum) ? limit(a < 0) : sum; // both are negative, or neither is
}

std::int64_t cappedProduct(std::int64_t a, std::int64_t b)
{
    std::int64_t product = 0;
    return __builtin_mul_overflow(a, b, &product) ? limit((a < 0) != (b < 0)) : product;
}

std::string groupedDigits(std::string digits)
{
    for (auto place = digits.size(); place > 3;)
        digits.insert(place -= 3, 1, ',');
    return digits;
}

std::string grouped(std::int64_t number)
{
    return fmt::format("{}{}", sign(number), groupedDigits(std::to_string(magnitude(number))));
}

std::string moneyText(std::int64_t amount, std::string_view currency, Cents cents)
{
    const auto size = magnitude(amount);
    const auto text = fmt::format("{}{}{}", sign(amount), currency, groupedDigits(std::to_string(size / 100)));
    return cents == Cents::Cut && amount >= 0 ? text : fmt::format("{}.{:02}", text, size % 100);
}

std::string shortNumber(std::int64_t number, const ShortForm& form)
{
    const auto size = magnitude(number);
    auto count = form.isMoney ? size / 100 : size;
    auto digits = std::to_string(count);
    const auto isLongerThan = [&](int most) { return form.digits > 0 && static_cast<int>(digits.size()) > most; };
    std::string end;
    constexpr int CentDigits = 2;
    if (form.isMoney && !isLongerThan(form.digits - CentDigits))
        end = fmt::format(".{:02}", size % 100);
    int most = form.digits;
    for (const char letter : std::string_view("KMBTQ")) {
        if (!isLongerThan(most) || count < 1000) // a count of 0 would tell nothing
            break;
        digits = std::to_string(count /= 1000);
        end = letter;
        most = form.digits - form.countsLetter; // there is a letter now
    }
    return fmt::format("{}{}{}", sign(number), form.isGrouped ? groupedDigits(digits) : digits, end);
}
