#include "core/numbers.h"
#include <doctest/doctest.h>
#include <limits>

TEST_CASE("core: amounts as the player reads them")
{
    const struct {
        std::int64_t amount;
        const char *cut, *shown;
    } cases[]{
        {0, "$0", "$0.00"},
        {50, "$0", "$0.50"},
        {99999, "$999", "$999.99"},
        {123456789, "$1,234,567", "$1,234,567.89"},
        {-1230, "-$12.30", "-$12.30"},
        {-5, "-$0.05", "-$0.05"},
    };
    for (const auto& [amount, cut, shown] : cases) {
        CHECK(moneyText(amount) == cut);
        CHECK(moneyText(amount, "$", Cents::Show) == shown);
    }
    CHECK(moneyText(100000, "") == "1,000");
    CHECK(grouped(std::numeric_limits<std::int64_t>::min()) == "-9,223,372,036,854,775,808");
}

TEST_CASE("core: sums and products of whatever amounts stop at the largest number")
{
    constexpr auto Most = std::numeric_limits<std::int64_t>::max(), Least = std::numeric_limits<std::int64_t>::min();
    CHECK(cappedSum(Most - 5, 5) == Most);
    CHECK(cappedSum(Most, 1) == Most);
    CHECK(cappedSum(-1, Least) == Least);
    CHECK(cappedSum(Most, Least) == -1);
    CHECK(cappedProduct(-3, 7) == -21);
    CHECK(cappedProduct(Most, 2) == Most);
    CHECK(cappedProduct(-2, Most) == Least);
    CHECK(cappedProduct(-1, Least) == Most);
}

TEST_CASE("core: short numbers keep four digits")
{
    const struct {
        std::int64_t number;
        const char* text;
    } cases[]{
        {999, "999"},
        {1234, "1,234"},
        {9999, "9,999"},
        {10000, "10K"},
        {100000, "100K"},
        {1000000, "1,000K"},
        {9999999, "9,999K"},
        {10000000, "10M"},
        {2147483647, "2,147M"},
        {-12345, "-12K"},
        {9000000000000000000, "9,000Q"},
    };
    for (const auto& [number, text] : cases)
        CHECK(shortNumber(number) == text);
}
