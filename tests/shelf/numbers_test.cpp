#include "shelf/core/num_utils.h"
#include <doctest/doctest.h>
#include <set>

TEST_CASE("shelf: short numbers of any length, with a letter that counts or cents that fit")
{
    const struct {
        std::int64_t number;
        int length;
        bool isGrouped, countsLetter, isMoney;
        const char* text;
    } cases[]{
        {999, 3, false, false, false, "999"},
        {-1500, 3, false, false, false, "-1K"},
        {1000000, 3, false, false, false, "1M"},
        {100000, 3, false, true, false, "100K"},
        {1234567, 4, false, true, false, "1M"},
        {100, 2, false, false, false, "100"},
        {123456, 6, false, false, true, "1234.56"},
        {1205, 5, false, false, true, "12.05"},
        {123456, 3, false, false, true, "1K"},
        {123456, 0, true, false, true, "1,234.56"},
        {9000000000000000000, 0, false, false, false, "9000000000000000000"},
    };
    for (const auto& [number, length, isGrouped, countsLetter, isMoney, text] : cases)
        CHECK(NumUtils::conciseFormat(number, length, isGrouped, countsLetter, isMoney) == text);
}

TEST_CASE("shelf: amounts lose their cents from a limit on")
{
    CHECK(NumUtils::monetaryFormat(123450, "$") == "$1,234.50");
    CHECK(NumUtils::monetaryFormat(99950, "$", 1000) == "$999.50");
    CHECK(NumUtils::monetaryFormat(100050, "$", 1000) == "$1,000");
    CHECK(NumUtils::monetaryFormat(1250, "", 0) == "12");
    CHECK(NumUtils::monetaryFormat(-50, "$", 0) == "-$0.50");
}

TEST_CASE("shelf: real numbers as text, rounded and wrapped")
{
    CHECK(NumUtils::addCommas(-1234.5) == "-1,234.5");
    CHECK(NumUtils::addCommas(0.00001) == "0.00001");
    CHECK(NumUtils::addCommas(1e20) == "100,000,000,000,000,000,000");
    CHECK(NumUtils::round(-2.5) == -2);
    CHECK(NumUtils::round(1.005, 2) == 1);
    CHECK(NumUtils::intLength(12.7, 3) == "012");
    CHECK(NumUtils::intLength(123, 2) == "123");

    const struct {
        double number, min, max;
        bool exclusive;
        double result;
    } cases[]{{12, 0, 10, false, 2}, {11, 0, 10, true, 0}, {-1, 0, 10, true, 10}, {-1, 10, 0, true, 10}, {10, 0, 10, false, 10},
        {5, 3, 3, false, 3}, {1e300, 0, 10, false, 0}};
    for (const auto& [number, min, max, exclusive, result] : cases)
        CHECK(NumUtils::valueInRange(number, min, max, exclusive) == result);
}

TEST_CASE("shelf: a number read from a text keeps all digits of an id")
{
    const std::pair<const char*, std::int64_t> cases[]{{"12.3", 13}, {"-12.3", -12}, {"9007199254740993", 9007199254740993},
        {"", 0}, {"12 cards", 0}, {"nan", 0}, {"1e30", 9200000000000000000}};
    for (const auto& [text, number] : cases)
        CHECK(NumUtils::parseLong(text) == number);
}

TEST_CASE("shelf: a random number is any that is not excluded, and none when all are")
{
    std::set<int> seen;
    for (int i = 0; i < 500; ++i)
        seen.insert(NumUtils::randomInteger(-1, 4, {0, 3, 3, 99}).value());
    CHECK(seen == std::set{-1, 1, 2, 4});
    CHECK(!NumUtils::randomInteger(1, 2, {2, 1}));
}
