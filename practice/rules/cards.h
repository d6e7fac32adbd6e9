#pragma once
#include "wire/record.h"
#include <array>

namespace practice {
// Ranks run from 0 (two) to 12 (ace), suits from clubs over diamonds and hearts to spades.
using Card = Short;
using Hand = std::array<Card, 5>; // from left to right
inline constexpr Card Joker = 65;
inline constexpr int Ranks = 13, Suits = 4, Ace = 12;

constexpr int rankOf(Card card)
{
    return card % Ranks;
}
constexpr int suitOf(Card card)
{
    return card / Ranks;
}
}
