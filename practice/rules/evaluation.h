#pragma once
#include "practice/rules/variant.h"

namespace practice {
// Everything about five cards that decides what they pay.
struct Shape {
    std::array<int, RANKS> counts{}; // cards of each rank, wild ones left out
    int wilds = 0;
    bool isSuited = true; // all cards that are not wild have the same suit
};
Shape shapeOf(const Variant& variant, const Hand& hand);

// Returns the row that pays most, or null for a losing hand.
const Payline* evaluate(const Variant& variant, const Shape& shape);
inline const Payline* evaluate(const Variant& variant, const Hand& hand)
{
    return evaluate(variant, shapeOf(variant, hand));
}

// Returns the cards that make the row, as many as its sample has, in the order of the hand. If there is a choice, it takes the
// higher rank.
std::vector<Card> winningCards(const Variant& variant, const Payline& payline, const Hand& hand);
}
