#include "kit/screens.h"
#include "poker/table/hand.h"
#include "testing/started_game.h"
#include "testing/texts_fit.h"

namespace {
using namespace KeyCode;

// A member of the social network who plays in a page.
struct Guest : StartedGame {
    explicit Guest(float width = 1024, int scale = 1)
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
        Guest guest(width, scale);
        CAPTURE(guest.name);
        auto& pointer = *guest.platform;
        const Point game{((width - 760) / 2 + 160) * float(scale), 230 * float(scale)};
        pointer.moveTo(game);
        guest.save("lobby");
        pointer.press(game);
        guest.save("lobby-pressed");
        pointer.moveTo({5, 5});
        pointer.release({5, 5});
        guest.services().screens.dispatch(Screens::PLAYER_CARD, {});
        guest.save("card");
        guest.platform->back();
        guest.openTable();
        CHECK(guest.platform->picture().save("build/pictures/page-loading-" + guest.name + ".png"));
        REQUIRE(guest.shows("DEAL"));
        guest.save("table");
        const auto options = guest.person->hold("OPTIONS");
        guest.save("table-pressed");
        pointer.release(options);
        for (const auto* tab : {"Themes", "Auto-hold", "How to play"}) {
            guest.press(tab);
            guest.save(std::string("options-") + tab);
        }
        if (width == 1400) {
            for (const auto* choice : {"Themes", "Classic Poker", "Yes"})
                guest.press(choice);
            guest.platform->pass(200);
            CHECK(guest.platform->picture().save("build/pictures/page-theme-" + guest.name + ".png"));
            REQUIRE(guest.shows("DEAL"));
        } else {
            guest.press("Save");
        }
        guest.services().console.enter("fourOfAKind");
        REQUIRE(guest.showsAfter(SPACE, "DRAW"));
        REQUIRE(guest.showsAfter(SPACE, "COLLECT"));
        guest.save("won");
    }
}

TEST_CASE("shell: in a page the keyboard plays")
{
    Guest guest;
    guest.openTable();
    REQUIRE(guest.shows("DEAL"));
    guest.platform->pass(3000);
    CHECK(guest.showsAfter(RIGHT, "$100"));
    CHECK(guest.showsAfter(LEFT, "$50"));
    guest.services().console.enter("fourOfAKind");
    REQUIRE(guest.showsAfter(SPACE, "DRAW"));
    guest.platform->pass(1500);
    const auto& hand = *firstOf<Hand>(guest.services().stage);
    CHECK(hand.heldCardIndices() == std::vector{0, 1, 2, 3});
    guest.platform->key('5', '5');
    guest.platform->key('1', '1');
    CHECK(hand.heldCardIndices() == std::vector{1, 2, 3, 4});
    guest.platform->key('1', '1');
    REQUIRE(guest.showsAfter(SPACE, "COLLECT"));
    guest.services().console.enter("gaffe 12,0,1,2,3"); // the dealer wins
    CHECK(guest.showsAfter(PAD_ENTER, "REVEAL"));

    guest.platform->key(ESCAPE); // leads out of no hand
    guest.platform->pass(1000);
    guest.platform->key('1', '1');
    REQUIRE(guest.showsAfter(SPACE, "DEAL"));
    guest.platform->pass(1000);
    guest.platform->key(ESCAPE);
    CHECK(guest.until([&] { return !firstOf<Hand>(guest.services().stage); }));
}
