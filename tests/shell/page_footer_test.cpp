#include "page/page_footer.h"
#include "testing/started_game.h"

TEST_CASE("shell: in a page, friends and news stand below the lobby and go with the player into his game")
{
    StartedGame game({.width = 1024, .height = 830, .arguments = {"--hosted"}});
    game.start();
    REQUIRE(game.shows("MARIA"));
    REQUIRE(game.shows("$80,000"));
    game.platform->pass(1000);
    game.platform->picture().save("build/pictures/page-lobby.png");
    const auto& footer = *firstOf<PageFooter>(game.services().stage);
    const auto levelOfMaria = [&] {
        const auto texts = allOf<Label>(footer);
        const auto name = std::ranges::find(texts, "MARIA", &Label::text);
        return name == texts.end() ? "" : name[1]->text();
    };
    CHECK(footer.y() == 601);
    CHECK(levelOfMaria() == "31");
    auto& page = *game.platform->hostPage();
    page.functions["FacebookServices.UserPost.publish"] = [](const std::string&) { return "null"; };
    game.services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 1});
    game.services().screens.dispatch(Screens::SHARE_LEVEL); // friends can't follow him to a table that is not there yet
    CHECK(page.calls.back().find("I have reached player level") != std::string::npos);
    game.until([&] { return footer.y() == 651; });
    game.platform->pass(1000);
    game.platform->picture().save("build/pictures/page-game.png");
    CHECK(levelOfMaria() == "12");
}
