#include "lobby/game_tile.h"
#include "lobby/lobby_arrow.h"
#include "lobby/suit_pulse.h"
#include "lobby_app.h"
#include "testing/logged.h"

TEST_CASE("lobby: a game grows under the finger, about its middle, and the arrows are away while the games slide")
{
    LobbyApp app;
    app.show();
    app.platform->pass(400);
    auto& tile = *firstOf<GameTile>(*app.lobby);
    const auto& icon = *firstOf<GameIcon>(tile);
    const auto box = [&] { return icon.bounds(app.stage); };
    const auto arrows = [&] { return allOf<LobbyArrow>(*app.lobby).size(); };
    const auto rest = box();
    const auto place = middleOf(tile);
    CHECK(arrows() == 1);
    app.platform->press(place);
    app.frames(1);
    CHECK(icon.scaleX() == 1.05f);
    CHECK(box().x + box().width / 2 == doctest::Approx(rest.x + rest.width / 2).epsilon(0.001));
    CHECK(box().y + box().height / 2 == doctest::Approx(rest.y + rest.height / 2).epsilon(0.001));
    app.platform->moveTo({place.x - 60, place.y});
    app.frames(1);
    CHECK(icon.scaleX() == 1);
    CHECK(arrows() == 0);
    app.platform->release({place.x - 60, place.y});
    app.platform->pass(2000);
    CHECK(arrows() > 0);
}

TEST_CASE("lobby: a game whose picture is missing keeps its room, and its words theirs")
{
    const ExpectedLog missing("Texture not found: game_icon_");
    LobbyApp app;
    for (const auto& atlas : app.resources.artFiles.remoteAtlases())
        app.assets.removeAtlas(atlas.name);
    app.show();
    for (const auto* icon : allOf<GameIcon>(*app.lobby))
        CHECK(icon->size().width > 100);
}

TEST_CASE("lobby: behind the games a suit swells for 0.65 s, then all is still for four")
{
    GameApp app;
    app.windows.add<SuitPulse>(app.resources, Size{960, 480});
    int passed = 0;
    for (const auto& [time, moves] : {std::pair{600, true}, {700, false}, {4600, false}, {4700, true}, {5350, false}}) {
        app.platform->pass(time - std::exchange(passed, time));
        CHECK(app.stage.isMoving() == moves);
    }
}

TEST_CASE("lobby: a new order dissolves into view")
{
    LobbyApp app;
    app.show();
    const auto place = middleOf(*firstOf<GameTile>(*app.lobby));
    const auto acrossTile = [&] {
        const auto picture = app.platform->picture();
        const auto start = picture.rgba.begin() + (int(place.y) * picture.width + int(place.x) - 80) * 4;
        return std::vector(start, start + 160 * 4);
    };
    const auto before = acrossTile();
    app.person.press(app.texts.get(LobbyMessage::SORT_LEVEL));
    app.frames(1);
    const auto between = acrossTile();
    app.platform->pass(150);
    const auto after = acrossTile();
    CHECK(before != after);
    CHECK(between != before);
    CHECK(between != after);
}
