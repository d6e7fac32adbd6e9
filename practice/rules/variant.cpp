#include "practice/rules/variant.h"
#include <numeric>

namespace practice {
namespace {
constexpr Card W = -1; // in samples: a wild card of the game
constexpr int DEUCES_WILD = 5, JOKER_POKER = 6;
constexpr int ROYAL_BONUS = 800;

struct PayRow {
    int id;
    std::string_view name;
    std::vector<Card> sample;
    std::vector<int> pays; // by game; 0 where the game has no such row
};

// Games: Bonus, Deluxe Bonus, Double Bonus, Double Double Bonus, Deuces Wild, Joker, White Hot Aces, Jacks or Better.
// A row with a larger id comes first, and Variant::paylines relies on that.
const std::vector<PayRow>& rows()
{
    static const std::vector<PayRow> table{
        {Payline::RoyalFlush, "Royal flush", {47, 48, 49, 50, 51}, {250, 250, 250, 250, 250, 250, 250, 250}},
        {Payline::FourDeuces, "Four deuces", {0, 13, 26, 39}, {0, 0, 0, 0, 200, 0, 0, 0}},
        {Payline::WildRoyalFlush, "Wild royal flush", {W, 48, 49, 50, 51}, {0, 0, 0, 0, 25, 100, 0, 0}},
        {Payline::FiveOfAKind, "Five of a kind", {W, 12, 25, 38, 51}, {0, 0, 0, 0, 15, 200, 0, 0}},
        {Payline::StraightFlush, "Straight flush", {43, 44, 45, 46, 47}, {50, 50, 50, 50, 9, 50, 80, 50}},
        {Payline::FourAcesWithLow, "Four aces with a 2, 3 or 4", {12, 25, 38, 51, 1}, {0, 0, 0, 400, 0, 0, 0, 0}},
        {Payline::FourTwosToFoursWithLow, "Four 2s, 3s or 4s with an ace, 2, 3 or 4", {1, 14, 27, 40, 12},
            {0, 0, 0, 160, 0, 0, 0, 0}},
        {Payline::FourAces, "Four aces", {12, 25, 38, 51}, {80, 0, 160, 160, 0, 0, 240, 0}},
        {Payline::FourTwosToFours, "Four 2s, 3s or 4s", {1, 14, 27, 40}, {40, 0, 80, 80, 0, 0, 120, 0}},
        {Payline::FourFivesToKings, "Four 5s to kings", {8, 21, 34, 47}, {25, 0, 50, 50, 0, 0, 50, 0}},
        {Payline::FourOfAKind, "Four of a kind", {8, 21, 34, 47}, {0, 80, 0, 0, 5, 20, 0, 25}},
        {Payline::FullHouse, "Full house", {11, 24, 37, 9, 22}, {8, 9, 10, 9, 3, 7, 9, 9}},
        {Payline::Flush, "Flush", {27, 29, 32, 35, 37}, {5, 6, 7, 6, 2, 5, 5, 6}},
        {Payline::Straight, "Straight", {4, 18, 6, 33, 8}, {4, 4, 5, 4, 2, 3, 4, 4}},
        {Payline::ThreeOfAKind, "Three of a kind", {11, 24, 37}, {3, 3, 3, 3, 1, 2, 3, 3}},
        {Payline::TwoPair, "Two pair", {11, 24, 9, 22}, {2, 1, 1, 1, 0, 1, 1, 2}},
        {Payline::KingsOrBetter, "Kings or better", {11, 24}, {0, 0, 0, 0, 0, 1, 0, 0}},
        {Payline::JacksOrBetter, "Jacks or better", {9, 22}, {1, 1, 1, 1, 0, 0, 1, 1}},
    };
    return table;
}

Variant make(int id)
{
    Variant variant{id, {}, {}};
    if (id == DEUCES_WILD)
        variant.wilds = {0, 13, 26, 39};
    if (id == JOKER_POKER)
        variant.wilds = {JOKER};
    for (const auto& row : rows()) {
        const int pay = row.pays.at(static_cast<std::size_t>(id - 1));
        if (pay == 0)
            continue;
        auto sample = row.sample;
        if (!variant.wilds.empty())
            std::replace(sample.begin(), sample.end(), W, variant.wilds[0]);
        variant.paylines.push_back({row.id, row.name, pay, row.id == Payline::RoyalFlush ? ROYAL_BONUS : 0, std::move(sample)});
    }
    std::stable_sort(variant.paylines.begin(), variant.paylines.end(),
        [](const Payline& a, const Payline& b) { return a.multiplier > b.multiplier; });
    return variant;
}
}

std::vector<Card> Variant::deck() const
{
    std::vector<Card> cards(RANKS * SUITS);
    std::iota(cards.begin(), cards.end(), Card{0});
    if (id == JOKER_POKER)
        cards.push_back(JOKER);
    return cards;
}

const Payline* Variant::payline(int id_) const
{
    const auto found = std::find_if(paylines.begin(), paylines.end(), [id_](const Payline& row) { return row.id == id_; });
    return found == paylines.end() ? nullptr : &*found;
}

const Variant* findVariant(int id)
{
    static const std::vector<Variant> variants = [] {
        std::vector<Variant> all;
        for (int i = 1; i <= VARIANTS; ++i)
            all.push_back(make(i));
        return all;
    }();
    return id >= 1 && id <= VARIANTS ? &variants[static_cast<std::size_t>(id - 1)] : nullptr;
}
}
