#include "lobby/art_names.h"
#include "lobby/game_tile.h"
#include "lobby/page_dots.h"
#include "lobby_app.h"

namespace {
using namespace KeyCode;
constexpr int NONE = 0;

struct PageLobby : LobbyApp {
    PageLobby()
        : LobbyApp(FormFactor::Web)
    {
        show();
        platform->pass(100);
        resources.screens.on(Screens::GAME, owner, [this](const Screens::GameChoice& game) { opened = game.id; });
    }
    int lit() const
    {
        const auto glow = assets.texture(Art::LOBBY_GAME_GLOW);
        for (const auto* tile : allOf<GameTile>(*lobby))
            for (const auto* image : allOf<Image>(*tile))
                if (image->texture() == glow)
                    return tile->gameId();
        return NONE;
    }
    int after(int key)
    {
        platform->key(key);
        platform->pass(1000);
        return lit();
    }
    Point placeOf(int gameId)
    {
        const auto tiles = allOf<GameTile>(*lobby);
        return middleOf(**std::ranges::find(tiles, gameId, &GameTile::gameId));
    }

    Lifetime owner;
    int opened = NONE;
};
}

// By their levels the games stand in columns: 8 4, 1 3, 7 5, 6 2.
TEST_CASE("lobby: in a page the game under the pointer glows; keys lead on from there, and open it")
{
    PageLobby app;
    CHECK(app.after(RIGHT) == NONE);
    app.platform->moveTo(app.placeOf(8));
    CHECK(app.lit() == 8);
    CHECK(app.after(LEFT) == 8);
    CHECK(app.after(UP) == 8);
    CHECK(app.after(DOWN) == 4);
    CHECK(app.after(DOWN) == 4);
    CHECK(app.after(RIGHT) == 3);
    app.platform->moveTo({5, 5}); // away from a game that has lost the light already
    CHECK(app.lit() == 3);
    CHECK(app.after(RIGHT) == 5);
    const auto& dots = *firstOf<PageDots>(*app.lobby);
    const auto place = middleOf(dots);
    const auto current = [&] { return allOf<Image>(dots).back()->x(); }; // the bright dot
    const float first = current();
    CHECK(app.after(RIGHT) == 2); // the page turns, and the light stays
    CHECK(current() > first);
    CHECK(app.after(RIGHT) == 2);
    CHECK(app.after(SPACE) == 2);
    CHECK(app.opened == 2);

    app.platform->tap({place.x - 9, place.y}); // the first dot
    app.platform->pass(1000);
    CHECK(current() == first);
    CHECK(app.lit() == NONE);
    const auto snap = app.resources.audio.play(AppSound::ICON_SNAP);
    snap->stop();
    app.platform->tap({place.x - 9, place.y}); // leads nowhere
    CHECK_FALSE(snap->isPlaying());
    const auto tile = app.placeOf(4);
    for (const bool clicks : {false, true}) {
        app.platform->moveTo(tile);
        CHECK(app.lit() == 4);
        if (clicks)
            app.platform->tap(tile);
        app.platform->moveTo({5, 5});
        CHECK(app.lit() == NONE);
    }
    app.platform->press(tile, 1); // a finger
    CHECK(app.lit() == NONE);
}

TEST_CASE("lobby: in a page nobody is asked whether he leaves: the game cannot")
{
    PageLobby app;
    app.platform->back();
    app.platform->pass(400);
    CHECK(app.popups.isEmpty());
}
