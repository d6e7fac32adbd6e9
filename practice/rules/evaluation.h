#pragma once
#include "practice/rules/variant.h"

namespace practice {
// All that matters of five cards for what they pay.
struct Shape {
    std::array<int, Ranks> counts{}; // cards of each rank, wild ones left out
    int wilds = 0;
    bool isSuited = true; // no two cards that are not wild differ in suit
};
Shape shapeOf(const Variant& variant, const Hand& hand);

// The row that pays most, none for a losing hand.
const Payline* evaluate(const Variant& variant, const Shape& shape);
inline const Payline* evaluate(const Variant& variant, const Hand& hand)
{
    return evaluate(variant, shapeOf(variant, hand));
}

// The cards that make the row, as many as its sample has, in the order of the hand. Where there is a choice, the
// higher rank.
std::vector<Card> winningCards(const Variant& variant, const Payline& payline, const Hand& hand);
}
