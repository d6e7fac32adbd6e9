#include "poker/paylines.h"
#include <doctest/doctest.h>

TEST_CASE("poker: the best hand stands first, and bonuses begin at the highest bet or at the game's own")
{
    std::vector<VPPayline> rows;
    for (const auto& [id, multiplier] : {std::pair{3, 9}, {1, 800}, {7, 9}, {2, 50}})
        rows.push_back({.id = id, .multiplier = multiplier, .maxBet = id == 1 ? 4000 : -1});
    const Paylines paylines(rows);
    CHECK(paylines.rowOf(1) == 0);
    CHECK(paylines.rowOf(7) == 2); // pays as much as 3, but a higher id is a better hand
    CHECK(paylines.rowOf(3) == 3);
    CHECK(paylines.rowOf(99) == -1);

    const auto &best = paylines.rows()[0], &pair = paylines.rows()[3];
    CHECK(paylines.paysBonus(best, 5000, 5000));
    CHECK_FALSE(paylines.paysBonus(best, 500, 5000));
    CHECK_FALSE(paylines.paysBonus(pair, 5000, 5000));
    CHECK(Paylines(rows, 500).paysBonus(best, 500, 5000));

    CHECK(Paylines::payout({.multiplier = 250}, 500) == "$1,250");
    CHECK(Paylines::payout({.multiplier = 250}, 5000) == "$12K");
    CHECK(Paylines::bonus(best, 500) == "$20K");
    CHECK(Paylines::payout({.multiplier = 1}, 199) == "$1");
    CHECK(Paylines::payout(best, 9'000'000'000'000'000'000) == "$92Q"); // whatever a server says
}
