#include "poker/footer/bet_choice.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>

namespace {
struct Chooser {
    explicit Chooser(std::vector<std::int64_t> bets, std::int64_t credits)
    {
        player.setVpBetMultipliers(std::move(bets));
        player.setCredits(credits);
        choice.emplace(player);
        choice->on(BetChoice::CHANGED, owner, [this] { ++changes; });
    }
    Lifetime owner;
    TestClock clock;
    Loop loop{clock};
    Player player{loop};
    std::optional<BetChoice> choice;
    int changes = 0;
};
}

TEST_CASE("poker: the first bet is the one nearest to a twentieth of the credits")
{
    const struct {
        std::int64_t credits, bet;
    } cases[]{{700, 50}, {600, 20}, {0, 10}, {-1, 10}, {100'000, 100}};
    for (const auto& [credits, bet] : cases)
        CHECK(Chooser({10, 20, 50, 100}, credits).choice->bet() == bet);
    CHECK(Chooser({}, 700).choice->bet() == 0);
    CHECK(Chooser({30}, 700).choice->bet() == 30);
}

TEST_CASE("poker: the bet is stepped, asked for and kept, whatever bets there are")
{
    Chooser table({10, 20, 50, 100}, 600);
    auto& choice = *table.choice;
    choice.step(1);
    CHECK(choice.bet() == 50);
    table.player.dispatch(AppEvent::PLAYER_SELECT_BET, 99);
    CHECK(choice.bet() == 50);
    CHECK(table.changes == 1);
    choice.setEnabled(false);
    table.player.dispatch(AppEvent::PLAYER_SELECT_BET, 100);
    CHECK(choice.bet() == 50);
    choice.set(5); // a hand that goes on
    CHECK(choice.bet() == 10);
    choice.set(100);
    table.player.setVpBetMultipliers({10, 20, 50, 100, 200});
    CHECK(choice.bet() == 100);
    CHECK_FALSE(choice.isHighest());

    Chooser none({}, 600);
    none.choice->step(1);
    none.choice->step(-1);
    none.choice->fitToBalance();
    CHECK(none.choice->isLowest());
    CHECK(none.choice->isHighest());
}

TEST_CASE("poker: a bet that could not be paid follows the balance until the player chooses again")
{
    Chooser table({10, 20, 50, 100}, 100'000);
    auto& choice = *table.choice;
    table.player.setCredits(30);
    CHECK(choice.bet() == 100);
    choice.setEnabled(false);
    choice.fitToBalance();
    CHECK(choice.bet() == 100);
    choice.setEnabled(true);
    CHECK(choice.bet() == 20);
    table.player.setCredits(60);
    CHECK(choice.bet() == 50);
    choice.step(-1);
    table.player.setCredits(5);
    CHECK(choice.bet() == 20);
    choice.fitToBalance();
    CHECK(choice.bet() == 10);
    table.player.setCredits(5000);
    CHECK(choice.bet() == 100);
    table.player.setCredits(20); // every bet was within reach: it stays from then on
    CHECK(choice.bet() == 100);
    choice.fitToBalance();
    table.player.dispatch(AppEvent::PLAYER_SELECT_BET, 10);
    table.player.setCredits(60);
    CHECK(choice.bet() == 10);
}
