#include "display/images.h"
#include "poker/game_background.h"
#include "testing/table_app.h"

TEST_CASE("poker: the felt has the theme's colour, which the server's themes bring with them")
{
    TableApp app;
    const auto& felt = app.stage.add<GameBackground>(app.look, Size{960, 640});
    const std::pair<int, Colour> cases[]{{2, 0x0E9A90}, {TableTheme::CLASSIC, 0xFFFFFF}, {3, 0}, {TableTheme::CASINO, 0xFF0000}};
    app.model.player.vpSkinsList[1].backgroundColor = "2C5A9?"; // unreadable: black
    for (const auto& [theme, colour] : cases) {
        app.setTheme(theme);
        CHECK(firstOf<TiledImage>(felt)->tint() == colour);
        CHECK(felt.children().back()->children().size() == (theme == TableTheme::CLASSIC ? 0 : 2)); // its ornaments
    }
    app.setTheme(2);
    app.model.player.vpSkinsList.clear(); // the server does not offer it any more: the edition's own colour
    app.resources.skin.dispatch(RESKIN);
    CHECK(firstOf<TiledImage>(felt)->tint() == 0xFF0000);
}
