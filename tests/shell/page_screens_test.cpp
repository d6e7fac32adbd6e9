#include "kit/screens.h"
#include "poker/table/hand.h"
#include "testing/started_game.h"
#include "testing/texts_fit.h"

namespace {
using namespace KeyCode;

// A member of the social network who plays in a page.
struct PagePlayer : StartedGame {
    explicit PagePlayer(float width = 1024, int scale = 1)
        : StartedGame({.width = int(width) * scale, .height = 830 * scale, .arguments = {"--hosted"}})
        , name(std::to_string(int(width)) + "-x" + std::to_string(scale))
    {
        start();
        REQUIRE(shows("MARIA"));
        platform->pass(1000);
        setPlayer({{"developer", true}});
    }
    void openTable()
    {
        services().screens.dispatch(Screens::GAME, {GameType::VideoPoker, 8});
        platform->pass(300);
    }
    bool showsAfter(int key, std::string_view text)
    {
        platform->key(key);
        return shows(text);
    }
    // Once all has come to rest; to be looked at.
    void save(const std::string& screen)
    {
        platform->pass(1500);
        checkTextsFit(services().stage);
        CHECK(platform->picture().save("build/pictures/page-" + screen + "-" + name + ".png"));
    }

    std::string name;
};
}

TEST_CASE("shell: the screens of a page, in all widths")
{
    const std::pair<float, int> pages[]{{760, 1}, {1400, 1}, {1024, 2}};
    for (const auto& [width, scale] : pages) {
        PagePlayer player(width, scale);
        CAPTURE(player.name);
        auto& pointer = *player.platform;
        const Point game{((width - 760) / 2 + 160) * float(scale), 230 * float(scale)};
        pointer.moveTo(game);
        player.save("lobby");
        pointer.press(game);
        player.save("lobby-pressed");
        pointer.moveTo({5, 5});
        pointer.release({5, 5});
        player.services().screens.dispatch(Screens::PLAYER_CARD, {});
        player.save("card");
        player.platform->back();
        player.openTable();
        CHECK(player.platform->picture().save("build/pictures/page-loading-" + player.name + ".png"));
        REQUIRE(player.shows("DEAL"));
        player.save("table");
        const auto options = player.person->hold("OPTIONS");
        player.save("table-pressed");
        pointer.release(options);
        for (const auto* tab : {"Themes", "Auto-hold", "How to play"}) {
            player.press(tab);
            player.save(std::string("options-") + tab);
        }
        if (width == 1400) {
            for (const auto* choice : {"Themes", "Classic Poker", "Yes"})
                player.press(choice);
            player.platform->pass(200);
            CHECK(player.platform->picture().save("build/pictures/page-theme-" + player.name + ".png"));
            REQUIRE(player.shows("DEAL"));
        } else {
            player.press("Save");
        }
        player.services().console.enter("fourOfAKind");
        REQUIRE(player.showsAfter(SPACE, "DRAW"));
        REQUIRE(player.showsAfter(SPACE, "COLLECT"));
        player.save("won");
    }
}

TEST_CASE("shell: in a page the keyboard plays")
{
    PagePlayer player;
    player.openTable();
    REQUIRE(player.shows("DEAL"));
    player.platform->pass(3000);
    CHECK(player.showsAfter(RIGHT, "$100"));
    CHECK(player.showsAfter(LEFT, "$50"));
    player.services().console.enter("fourOfAKind");
    REQUIRE(player.showsAfter(SPACE, "DRAW"));
    player.platform->pass(1500);
    const auto& hand = *firstOf<Hand>(player.services().stage);
    CHECK(hand.heldCardIndices() == std::vector{0, 1, 2, 3});
    player.platform->key('5', '5');
    player.platform->key('1', '1');
    CHECK(hand.heldCardIndices() == std::vector{1, 2, 3, 4});
    player.platform->key('1', '1');
    REQUIRE(player.showsAfter(SPACE, "COLLECT"));
    player.services().console.enter("gaffe 12,0,1,2,3"); // the dealer wins
    CHECK(player.showsAfter(PAD_ENTER, "REVEAL"));

    player.platform->key(ESCAPE); // leads out of no hand
    player.platform->pass(1000);
    player.platform->key('1', '1');
    REQUIRE(player.showsAfter(SPACE, "DEAL"));
    player.platform->pass(1000);
    player.platform->key(ESCAPE);
    CHECK(player.until([&] { return !firstOf<Hand>(player.services().stage); }));
}
