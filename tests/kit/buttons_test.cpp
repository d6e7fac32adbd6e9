#include "kit/buttons.h"
#include "kit/text_box.h"
#include "testing/game_app.h"
#include "testing/logged.h"
#include <doctest/doctest.h>

TEST_CASE("kit: a button is heard before its owner acts, once for each tap")
{
    GameApp game;
    auto& button = game.stage.add(textButton(game.resources, "Play", buttonFontSize(game.resources)));
    button.setSize(200, 50);
    game.frames(1);
    LoggedLines log;
    std::string order;
    button.on(TRIGGERED, button.lifetime(), [&] { order += log.contain("Generic/Click.mp3") ? "heard" : "silent"; });
    game.platform->tap({100, 25});
    CHECK(order == "heard");
    button.setEnabled(false);
    game.platform->tap({100, 25});
    CHECK(order == "heard");
}
