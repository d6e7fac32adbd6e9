#include "practice/rules/evaluation.h"
#include <numeric>

namespace practice {
namespace {
// Ranks: the two is 0.
constexpr int FOUR = 2, FIVE = 3, TEN = 8, JACK = 9, KING = 11;

// The highest rank from `from` to `to` of which the hand, wild cards included, has `size`; -1 for none.
int ofAKind(const Shape& shape, int size, int from = 0, int to = ACE)
{
    for (int rank = to; rank >= from; --rank) {
        const int natural = shape.counts[static_cast<std::size_t>(rank)];
        if (natural > 0 && natural + shape.wilds >= size)
            return rank;
    }
    return -1;
}

int pairs(const Shape& shape)
{
    return static_cast<int>(std::count(shape.counts.begin(), shape.counts.end(), 2));
}

// Whether the cards that are not wild have different ranks, all from `from` to `to`.
bool isWithin(const Shape& shape, int from, int to)
{
    return std::accumulate(shape.counts.begin() + from, shape.counts.begin() + to + 1, 0) + shape.wilds == 5
        && *std::max_element(shape.counts.begin(), shape.counts.end()) <= 1;
}

bool isStraight(const Shape& shape)
{
    for (int low = 0; low <= TEN; ++low)
        if (isWithin(shape, low, low + 4))
            return true;
    Shape aceLow = shape;
    aceLow.wilds += aceLow.counts[ACE] == 1; // an ace below the two fills its place as a wild card would
    aceLow.counts[ACE] = 0;
    return shape.counts[ACE] == 1 && isWithin(aceLow, 0, 3);
}

// Whether the hand has just two ranks, and wild cards can make them three and two cards.
bool isFullHouse(const Shape& shape)
{
    const auto ranks = RANKS - std::count(shape.counts.begin(), shape.counts.end(), 0);
    const int most = *std::max_element(shape.counts.begin(), shape.counts.end());
    const int fewest = 5 - shape.wilds - most;
    return ranks == 2 && most <= 3 && fewest <= 2;
}

bool makes(const Shape& shape, int payline)
{
    const auto twosToFours = [&] { return std::accumulate(shape.counts.begin(), shape.counts.begin() + FOUR + 1, 0); };
    switch (payline) {
    case Payline::RoyalFlush:
        return shape.wilds == 0 && shape.isSuited && isWithin(shape, TEN, ACE);
    case Payline::FourDeuces:
        return shape.wilds == 4;
    case Payline::WildRoyalFlush:
        return shape.wilds > 0 && shape.isSuited && isWithin(shape, TEN, ACE);
    case Payline::FiveOfAKind:
        return ofAKind(shape, 5) >= 0;
    case Payline::StraightFlush:
        return shape.isSuited && isStraight(shape);
    case Payline::FourAcesWithLow:
        return shape.counts[ACE] == 4 && twosToFours() == 1;
    case Payline::FourTwosToFoursWithLow:
        return ofAKind(shape, 4, 0, FOUR) >= 0 && twosToFours() + shape.counts[ACE] == 5;
    case Payline::FourAces:
        return ofAKind(shape, 4, ACE) >= 0;
    case Payline::FourTwosToFours:
        return ofAKind(shape, 4, 0, FOUR) >= 0;
    case Payline::FourFivesToKings:
        return ofAKind(shape, 4, FIVE, KING) >= 0;
    case Payline::FourOfAKind:
        return ofAKind(shape, 4) >= 0;
    case Payline::FullHouse:
        return isFullHouse(shape);
    case Payline::Flush:
        return shape.isSuited;
    case Payline::Straight:
        return isStraight(shape);
    case Payline::ThreeOfAKind:
        return ofAKind(shape, 3) >= 0;
    case Payline::TwoPair:
        return pairs(shape) == 2; // with a wild card, a pair is three of a kind, which pays more
    case Payline::KingsOrBetter:
        return ofAKind(shape, 2, KING) >= 0;
    case Payline::JacksOrBetter:
        return ofAKind(shape, 2, JACK) >= 0;
    default:
        return false;
    }
}
}

Shape shapeOf(const Variant& variant, const Hand& hand)
{
    Shape shape;
    int suit = -1;
    for (const Card card : hand) {
        if (variant.isWild(card)) {
            ++shape.wilds;
            continue;
        }
        ++shape.counts[static_cast<std::size_t>(rankOf(card))];
        shape.isSuited = shape.isSuited && (suit < 0 || suit == suitOf(card));
        suit = suitOf(card);
    }
    return shape;
}

const Payline* evaluate(const Variant& variant, const Shape& shape)
{
    for (const auto& payline : variant.paylines)
        if (makes(shape, payline.id))
            return &payline;
    return nullptr;
}

std::vector<Card> winningCards(const Variant& variant, const Payline& payline, const Hand& hand)
{
    const auto size = payline.sample.size();
    const Shape shape = shapeOf(variant, hand);
    // The four deuces are wild, and the fifth card is no part of the row.
    const int rank = payline.id == Payline::FourDeuces ? -1 : ofAKind(shape, static_cast<int>(size));
    std::vector<Card> cards;
    for (const Card card : hand) {
        const bool isPaired = payline.id == Payline::TwoPair && shape.counts[static_cast<std::size_t>(rankOf(card))] == 2;
        if (size == hand.size() || variant.isWild(card) || isPaired || rankOf(card) == rank)
            cards.push_back(card);
    }
    return cards;
}
}
