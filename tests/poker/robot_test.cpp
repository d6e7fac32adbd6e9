#include "testing/started_game.h"

TEST_CASE("robot: a table opens when the app is started for it")
{
    StartedGame game({.arguments = {"--gameId=8"}});
    game.comeIn();
    game.platform->pass(3000);
    game.platform->picture().save("build/pictures/robot.png");
}
