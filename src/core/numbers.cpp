#include "core/numbers.h"
#include <fmt/format.h>

namespace {
std::uint64_t magnitude(std::int64_t number)
{
    const auto bits = static_cast<std::uint64_t>(number);
    return number < 0 ? 0 - bits : bits; // -number would overflow for the smallest one
}
std::string_view sign(std::int64_t number)
{
    return number < 0 ? "-" : "";
}

std::string groupedDigits(std::uint64_t number)
{
    auto text = std::to_string(number);
    for (auto place = text.size(); place > 3;)
        text.insert(place -= 3, 1, ',');
    return text;
}
} // namespace

std::string grouped(std::int64_t number)
{
    return fmt::format("{}{}", sign(number), groupedDigits(magnitude(number)));
}

std::string moneyText(std::int64_t amount, std::string_view currency, Cents cents)
{
    const auto size = magnitude(amount);
    const auto text = fmt::format("{}{}{}", sign(amount), currency, groupedDigits(size / 100));
    return cents == Cents::Cut && amount >= 0 ? text : fmt::format("{}.{:02}", text, size % 100);
}

std::string shortNumber(std::int64_t number)
{
    auto count = magnitude(number);
    std::string_view letters = " KMBTQ";
    while (count > 9999 && letters.size() > 1) {
        count /= 1000;
        letters.remove_prefix(1);
    }
    return fmt::format("{}{}{}", sign(number), groupedDigits(count), letters[0] == ' ' ? "" : letters.substr(0, 1));
}
