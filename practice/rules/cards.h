#pragma once
#include "wire/record.h"
#include <array>

namespace practice {
// Ranks run from 0 (two) to 12 (ace), suits from clubs over diamonds and hearts to spades.
using Card = Short;
using Hand = std::array<Card, 5>; // from left to right
inline constexpr Card JOKER = 65; // as clients know it; it has no rank or suit
inline constexpr int RANKS = 13, SUITS = 4, ACE = 12;

constexpr int rankOf(Card card)
{
    return card % RANKS;
}
constexpr int suitOf(Card card)
{
    return card / RANKS;
}
}
