#include "kit/screens.h"
#include "poker/footer/level_bar.h"
#include "testing/logged.h"
#include "testing/table_app.h"

TEST_CASE("poker: in a page the player's levels stand below the table, and cashing out leads to the lobby, out of full screen")
{
    for (const int scale : {1, 2}) {
        TableApp app(FormFactor::Web, scale);
        auto& player = app.model.player;
        player.setPlayerLevel(1234);
        player.playerLevelThresholds = {100, 200};
        player.setPlayerExperience(150);
        auto& bar = app.stage.add<LevelBar>(app.resources, 1);
        bar.setX(132);
        app.platform->pass(500);
        CHECK(app.person.find("1,234"));
        app.platform->picture().save("build/pictures/level-bar-x" + std::to_string(scale) + ".png");

        std::string asked;
        app.resources.screens.on(Screens::FULL_SCREEN, bar.lifetime(), [&](bool fill) { asked += fill ? "in " : "out "; });
        app.resources.screens.on(Screens::HOME, bar.lifetime(), [&] { asked += "home"; });
        const ExpectedLog noService("initialize RestClient");
        const LoggedLines log;
        const auto place = middleOf(bar.cashOut());
        const auto tap = [&] { app.platform->tap({place.x * float(scale), place.y * float(scale)}); };
        tap();
        CHECK(asked == "out home");
        CHECK(log.contain("event: 380")); // ClickCashOut
        bar.cashOut().setEnabled(false);
        tap();
        CHECK(asked == "out home");
    }
}
