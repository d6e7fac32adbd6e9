#pragma once
#include "practice/rules/cards.h"
#include <algorithm>
#include <string_view>
#include <vector>

namespace practice {
// A row of a pay table. One id means one hand in every game.
struct Payline {
    enum Id {
        JacksOrBetter = 1,
        KingsOrBetter,
        TwoPair,
        ThreeOfAKind,
        Straight,
        Flush,
        FullHouse,
        FourOfAKind,
        FourFivesToKings,
        FourTwosToFours,
        FourAces,
        FourTwosToFoursWithLow, // the fifth card is an ace, 2, 3 or 4
        FourAcesWithLow, // the fifth card is a 2, 3 or 4
        StraightFlush,
        FiveOfAKind,
        WildRoyalFlush,
        FourDeuces,
        RoyalFlush
    };
    int id;
    std::string_view name;
    int multiplier; // pay for each unit of the bet
    int bonusMultiplier; // replaces `multiplier` for bonus bets; 0: the row has no bonus
    std::vector<Card> sample; // cards that make the hand, as an example for the player
};

// One of the games of video poker: what is wild in it and what it pays.
struct Variant {
    int id;
    std::vector<Card> wilds;
    std::vector<Payline> paylines; // the row that pays most comes first; of equal ones, that with the larger id

    bool isWild(Card card) const { return std::find(wilds.begin(), wilds.end(), card) != wilds.end(); }
    std::vector<Card> deck() const; // sorted
    const Payline* payline(int id) const;
};

inline constexpr int VARIANTS = 8; // ids 1 to 8
const Variant* findVariant(int id);
}
