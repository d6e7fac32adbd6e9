#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Numbers as the player reads them. Every amount of money is a whole number of hundredths.

// These are for amounts that others have sent: a result beyond the largest or smallest number becomes that number.
std::int64_t cappedSum(std::int64_t a, std::int64_t b);
std::int64_t cappedProduct(std::int64_t a, std::int64_t b);

std::string grouped(std::int64_t number); // "-1,234,567"
std::string groupedDigits(std::string digits); // `digits` has no sign

enum class Cents { Cut, Show };
// "$1,234" or "$1,234.50". Cents are cut off, not rounded; a debt always shows them: "-$12.30".
std::string moneyText(std::int64_t amount, std::string_view currency = "$", Cents cents = Cents::Cut);

struct ShortForm {
    int digits = 4; // the text has no more digits than this; 0 means all
    bool isGrouped = true;
    bool countsLetter = false; // the letter counts as one of the digits
    bool isMoney = false; // cents are shown if there is room
};
// Shortens a number with a letter where there is little room: "9,999", "12K", "1,000K", "10M". The caller adds the sign of
// the currency. A number too large for the last letter, Q, gets more digits.
std::string shortNumber(std::int64_t number, const ShortForm& form = {});
