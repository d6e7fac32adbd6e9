#include "testing/started_game.h"

TEST_CASE("lobby: on the second start two taps deal a hand; one that was left is offered, and goes on")
{
    StartedGame game;
    game.comeIn();
    const auto tile = game.person->hold("$50");
    game.platform->release(tile);
    REQUIRE(game.until([&] { return game.services().link.model.player.credits() == 1'050'00; }));
    game.platform->pass(300); // longer than a double tap
    game.platform->tap(tile);
    REQUIRE(game.shows("DEAL"));

    game.start();
    REQUIRE(game.shows("BY LEVEL"));
    game.platform->tap(tile);
    game.press("DEAL");
    REQUIRE(game.shows("DRAW"));

    game.start();
    game.press("CONTINUE?");
    CHECK(game.shows("DRAW"));
}
