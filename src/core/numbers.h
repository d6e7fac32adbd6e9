#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Numbers as the player reads them. Every amount of money is a whole number of hundredths.

// Of amounts that others have sent, however large: beyond the largest number they stop there, and likewise below the smallest.
std::int64_t cappedSum(std::int64_t a, std::int64_t b);
std::int64_t cappedProduct(std::int64_t a, std::int64_t b);

std::string grouped(std::int64_t number); // "-1,234,567"
std::string groupedDigits(std::string digits); // of a number without a sign

enum class Cents { Cut, Show };
// "$1,234" or "$1,234.50". Cents are cut off, not rounded; a debt always shows them: "-$12.30".
std::string moneyText(std::int64_t amount, std::string_view currency = "$", Cents cents = Cents::Cut);

struct ShortForm {
    int digits = 4; // at most; 0: all
    bool isGrouped = true;
    bool countsLetter = false; // as one of the digits
    bool isMoney = false; // whose cents are shown where there is room
};
// With a letter where there is little room: "9,999", "12K", "1,000K", "10M". The sign of the currency is the caller's.
// Beyond the last letter, Q, there are more digits.
std::string shortNumber(std::int64_t number, const ShortForm& form = {});
