#include "poker/forced_cards.h"
#include <fmt/ranges.h>

ForcedCards::ForcedCards(Console& console, const std::vector<int>& wilds)
{
    console.add("gaffe", "Gaffe next deal: 'gaffe 0,1,2,3,4' to deal 2,3,4,5,6 of clubs", m_lifetime,
        [this](short a, short b, short c, short d, short e) { // messages carry cards as 16-bit numbers
            return force({a, b, c, d, e});
        });
    const auto add = [&](std::string_view name, std::vector<int> cards, std::string_view help) {
        console.add(name, help, m_lifetime, [this, cards = std::move(cards)] { return force(cards); });
    };
    add("pairOfJacks", {9, 22, 1, 2, 3}, "Gaffes J of clubs and J of diamonds");
    add("straight", {1, 15, 3, 4, 18}, "Gaffes 3-7 of clubs/diamonds");
    add("straightFlush", {0, 1, 2, 3, 4}, "Gaffes 2-6 of clubs");
    add("twoPair", {2, 15, 1, 40, 43}, "Gaffes a pair of 3's and 4's");
    add("flush", {26, 28, 30, 32, 34}, "Gaffes a hearts flush");
    add("fourOfAKind", {2, 15, 28, 41, 42}, "Gaffes four 4's");
    add("fullHouse", {2, 15, 28, 1, 40}, "Gaffes three 4's and two 3's");
    add("royalFlush", {8, 9, 10, 11, 12}, "Gaffes 10-A of clubs");
    // For a double-up the dealer's card comes first.
    add("doubleUp", {1, 2, 3, 4, 5}, "Gaffes 3-7, for a double up win");
    if (wilds.empty())
        return;
    add("fourOfAKindW", {2, 15, 28, 41, wilds[0]}, "Gaffes four 4's and a wild");
    add("royalFlushW", {wilds[0], 9, 10, 11, 12}, "Gaffes a wild and J-A of clubs");
    add("dealerWild", {wilds[0], 12, 38, 51, 25}, "Gaffes a dealer wild and A's, for double up");
    if (wilds.size() > 3)
        add("dealerAce", {51, wilds[0], wilds[1], wilds[2], wilds[3]}, "Gaffes a dealer A and wilds, for double up");
}

std::string ForcedCards::force(std::vector<int> cards)
{
    m_cards = std::move(cards);
    return fmt::format("Gaffing card IDs: {}", fmt::join(*m_cards, ", "));
}
