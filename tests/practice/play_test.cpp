#include "messages/casino/events.h"
#include "messages/poker/messages.h"
#include "practice/rules/variant.h"
#include "running.h"
#include <doctest/doctest.h>

TEST_CASE("practice: a hand is dealt, drawn and collected, and the balance agrees after each in every game")
{
    RunningServer server;
    Client client(server, "guest");
    std::int64_t balance = 100'000;
    int won = 0, lost = 0;
    for (int game = 1; game <= practice::VARIANTS; ++game)
        for (int hand = 0; hand < 6; ++hand) {
            const auto deal = client.ask(VPDealRequest{game, 500, {}});
            REQUIRE(deal.isSuccess);
            balance -= 500;
            const auto draw = client.ask(VPDrawRequest{deal.gameInstanceId, {}, deal.casinoContext->autoHeld, {}, {}});
            REQUIRE(draw.isSuccess);
            for (const int held : deal.casinoContext->autoHeld)
                CHECK(draw.hand[static_cast<std::size_t>(held)] == deal.hand[static_cast<std::size_t>(held)]);
            if (draw.creditsWon > 0) {
                const auto collect = client.ask(VPCompleteGameRequest{deal.gameInstanceId});
                // With the win come awards for new levels; -1: none.
                balance += draw.creditsWon + std::max<std::int64_t>(collect.casinoContext->gameCoins, 0)
                    + std::max<std::int64_t>(collect.casinoContext->credits, 0);
                CHECK(collect.credits == balance);
                ++won;
            } else {
                CHECK(client.event<PlayerUpdatedEvent>()->playerExperience == 5 * (won + ++lost));
            }
        }
    CHECK(won > 0);
    CHECK(lost > 0);
}

TEST_CASE("practice: what a new player is dealt and is worth keeping is held for him, in every game")
{
    RunningServer server;
    Client client(server, "guest");
    for (int game = 1; game <= practice::VARIANTS; ++game) {
        server.setPlayer(client.user, {{"cards", {1, 14, 27, 3, 16}}}); // a full house
        CHECK(client.ask(VPDealRequest{game, 500, {}}).casinoContext->autoHeld == std::vector{0, 1, 2, 3, 4});
    }
}
