#include "lobby/art_names.h"
#include "lobby/game_tile.h"
#include "lobby_app.h"
#include "testing/texts_fit.h"

TEST_CASE("lobby: pictures, and all texts fit")
{
    for (const auto& viewer : VIEWERS) {
        LobbyApp app(viewer.form, viewer.language, viewer.artScale);
        app.game(8).playerContext->gameLevel = 123'456;
        app.show();
        app.platform->pass(700);
        checkTextsFit(*app.lobby);
        const auto plate = app.assets.texture(Art::LOBBY_GAME_LEVEL)->size;
        CHECK(app.person.find("123,456")->width() <= plate.width / 2); // the other half shows a star
        viewer.save(app.platform->picture(), "lobby");
    }
}

TEST_CASE("lobby: a long question about a hand that waits does not reach beyond its game")
{
    LobbyApp app;
    app.texts.set(LobbyMessage::CONTINUE_HAND_LINE1, "You have left a hand in this game, and whenever you like it waits");
    app.show();
    CHECK(app.person.find("it waits")->width() <= GameTile::size(app.resources).width);
}
