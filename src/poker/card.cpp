#include "poker/card.h"

std::string toString(Card card)
{
    constexpr std::array<std::string_view, 4> Suits{"Clubs", "Diamonds", "Hearts", "Spades"};
    return card.isJoker() ? "joker" : std::string(card.rankName()) + std::string(Suits[static_cast<std::size_t>(card.suit())]);
}
