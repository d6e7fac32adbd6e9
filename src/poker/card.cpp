#include "poker/card.h"

std::string toString(Card card)
{
    constexpr std::array<std::string_view, 4> SUITS{"Clubs", "Diamonds", "Hearts", "Spades"};
    return card.isJoker() ? "joker" : std::string(card.rankName()) + std::string(SUITS[static_cast<std::size_t>(card.suit())]);
}
