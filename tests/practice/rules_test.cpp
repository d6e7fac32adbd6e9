#include "practice/rules/strategy.h"
#include <doctest/doctest.h>
#include <numeric>

using namespace practice;

namespace {
// The return of perfect play over all hands. Hands that differ only in the names of their suits count once, weighted.
double returnOf(const Variant& variant, bool isBonusBet)
{
    const Strategy strategy(variant);
    const auto deck = variant.deck();
    double sum = 0, hands = 0;
    Hand hand{};
    const auto choose = [&](auto& self, std::size_t size, std::size_t from) -> void {
        if (size < hand.size()) {
            for (auto i = from; i < deck.size(); ++i) {
                hand[size] = deck[i];
                self(self, size + 1, i + 1);
            }
            return;
        }
        std::array<int, SUITS> ranks{};
        for (const Card card : hand)
            if (card != JOKER)
                ranks[static_cast<std::size_t>(suitOf(card))] |= 1 << rankOf(card);
        int weight = 24, equal = 1;
        for (std::size_t i = 1; i < ranks.size(); ++i) {
            if (ranks[i] > ranks[i - 1])
                return;
            equal = ranks[i] == ranks[i - 1] ? equal + 1 : 1;
            weight /= equal;
        }
        const auto means = strategy.expectations(hand, Strategy::Aim::Optimal, isBonusBet);
        sum += weight * *std::max_element(means.begin(), means.end());
        hands += weight;
    };
    choose(choose, 0, 0);
    return 100 * sum / hands;
}
}

TEST_CASE("practice: the pay tables return what is known of them, so evaluation and strategy are exact")
{
    CHECK(returnOf(*findVariant(5), true) == doctest::Approx(100.76).epsilon(0.00004)); // deuces wild
    CHECK(returnOf(*findVariant(4), false) == doctest::Approx(97.83).epsilon(0.00004)); // double double bonus
}

TEST_CASE("practice: a hand takes the row that pays most, and its winning cards are as many as the row shows")
{
    struct Case {
        int game;
        Hand hand;
        int payline;
        std::vector<Card> winners;
    };
    const std::vector<Case> cases{
        {1, {9, 22, 1, 2, 3}, 1, {9, 22}},
        {1, {8, 21, 1, 2, 3}, 0, {}},
        {1, {12, 0, 14, 28, 3}, 5, {12, 0, 14, 28, 3}}, // the ace below the two
        {1, {12, 0, 14, 28, 11}, 0, {}}, // but not round the corner
        {3, {2, 15, 28, 41, 42}, 10, {2, 15, 28, 41}},
        {4, {12, 25, 38, 51, 14}, 13, {12, 25, 38, 51, 14}},
        {4, {12, 25, 38, 51, 16}, 11, {12, 25, 38, 51}},
        {4, {2, 15, 28, 41, 12}, 12, {2, 15, 28, 41, 12}},
        {5, {51, 0, 13, 26, 39}, 17, {0, 13, 26, 39}},
        {5, {11, 0, 13, 26, 8}, 16, {11, 0, 13, 26, 8}},
        {5, {11, 0, 13, 26, 21}, 8, {11, 0, 13, 26}}, // of two possible fours the kings
        {5, {10, 0, 24, 2, 16}, 0, {}},
        {5, {10, 0, 24, 2, 13}, 4, {0, 24, 13}},
        {6, {65, 12, 24, 2, 16}, 2, {65, 12}}, // an ace is more than a king
        {6, {65, 12, 25, 38, 51}, 15, {65, 12, 25, 38, 51}},
        {6, {65, 9, 23, 2, 16}, 0, {}},
        {8, {47, 48, 49, 50, 51}, 18, {47, 48, 49, 50, 51}},
        {8, {11, 24, 9, 22, 51}, 3, {11, 24, 9, 22}},
    };
    for (const auto& [game, hand, payline, winners] : cases) {
        const std::pair<int, int> where(game, hand[0]);
        CAPTURE(where.first);
        CAPTURE(where.second);
        const auto& variant = *findVariant(game);
        const auto* made = evaluate(variant, hand);
        REQUIRE((made ? made->id : 0) == payline);
        if (made)
            CHECK(winningCards(variant, *made, hand) == winners);
    }
}
