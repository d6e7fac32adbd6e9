#include "kit/screens.h"
#include "testing/started_game.h"
#include "testing/texts_fit.h"

namespace {
// The game as a page's guest. Each picture is there to be looked at.
struct Guest : StartedGame {
    explicit Guest(float width, int scale = 1)
        : StartedGame({.width = int(width) * scale, .height = 830 * scale, .arguments = {"--hosted"}})
        , name(std::to_string(int(width)) + "-x" + std::to_string(scale))
        , pixels(float(scale))
    {
        comeIn();
        setPlayer({{"developer", true}});
    }
    void save(const std::string& screen)
    {
        checkTextsFit(services().stage);
        CHECK(platform->picture().save("build/pictures/page-" + screen + "-" + name + ".png"));
    }
    void hover(std::string_view text)
    {
        REQUIRE(shows(text));
        const auto place = middleOf(*person->find(text));
        platform->moveTo({place.x * pixels, place.y * pixels});
        platform->pass(50);
    }

    std::string name;
    float pixels;
};
const std::pair<float, int> PAGES[]{{760, 1}, {1400, 1}, {1024, 2}};
}

TEST_CASE("shell: the screens of a page, in all widths")
{
    for (const auto& [width, scale] : PAGES) {
        Guest guest(width, scale);
        CAPTURE(guest.name);
        auto& screens = guest.services().screens;
        guest.save("lobby");
        screens.dispatch(Screens::GAME, {GameType::VideoPoker, 8});
        guest.platform->pass(300);
        guest.save("loading");
        REQUIRE(guest.shows("DEAL"));
        guest.platform->pass(3000);
        guest.save("table");
        guest.press("OPTIONS");
        guest.platform->pass(1000);
        guest.save("options");
        for (const auto* tab : {"AUTO-HOLD", "HOW TO PLAY"}) {
            guest.press(tab);
            guest.platform->pass(1000);
            guest.save(std::string("options-") + tab);
        }
        guest.press("Save");
        guest.platform->pass(500);
        guest.services().console.enter("threeOfAKind");
        guest.platform->key(32, ' ');
        REQUIRE(guest.shows("DRAW"));
        guest.platform->pass(1500);
        guest.save("dealt");
        guest.platform->key(32, ' ');
        REQUIRE(guest.shows("COLLECT"));
        guest.platform->pass(1500);
        guest.save("won");
        guest.platform->key(13);
        REQUIRE(guest.shows("REVEAL"));
        guest.platform->pass(1500);
        guest.save("double-up");
        screens.dispatch(Screens::HOME);
        REQUIRE(guest.shows("COLLECT BONUS"));
        guest.platform->pass(500);
        screens.dispatch(Screens::PLAYER_CARD);
        guest.platform->pass(1500);
        guest.save("card");
    }
}
