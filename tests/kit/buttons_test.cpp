#include "kit/buttons.h"
#include "lobby/lobby_arrow.h"
#include "menu/buy_button.h"
#include "testing/game_app.h"
#include "testing/logged.h"

TEST_CASE("kit: a button is heard before its owner acts, once for each tap")
{
    GameApp game;
    auto& button = game.windows.add(textButton(game.resources, "Play", buttonFontSize(game.resources)));
    button.setSize(200, 50);
    LoggedLines log;
    std::string order;
    button.on(TRIGGERED, button.lifetime(), [&] { order += log.contain("Generic/Click.mp3") ? "heard" : "silent"; });
    game.platform->tap({100, 25});
    CHECK(order == "heard");
    button.setEnabled(false);
    game.platform->tap({100, 25});
    CHECK(order == "heard");
}

TEST_CASE("kit: a link can be pressed a little beside its letters, and the store button on its coin and texts, too")
{
    GameApp game;
    auto& link = game.windows.add(linkButton(game.resources, "Forgot your password?", plainText(22), 350));
    link.setPosition(100, 100);
    auto& store = game.windows.add<BuyButton>(game.resources);
    store.setPosition(100, 200);
    game.frames(1);
    int links = 0, stores = 0;
    link.on(TRIGGERED, link.lifetime(), [&] { ++links; });
    store.on(TRIGGERED, store.lifetime(), [&] { ++stores; });
    for (const float y : {83.f, 85.f, 147.f, 149.f}) { // 64 pixels of height
        game.platform->tap({110, y});
    }
    CHECK(links == 2);
    for (const float x : {85.f, 100.f, 200.f, 400.f})
        game.platform->tap({x, 223});
    CHECK(stores == 4);
}

TEST_CASE("kit: an arrow of the lobby glows when it comes back, and lets the stage rest while it is hidden")
{
    GameApp game;
    auto& arrow = game.windows.add<LobbyArrow>(game.resources);
    CHECK(!game.stage.isMoving());
    arrow.setShown(false);
    arrow.setShown(true);
    game.frames(30);
    CHECK(arrow.children().back()->alpha() == doctest::Approx(0.5).epsilon(0.05));
    arrow.setShown(false);
    CHECK(!game.stage.isMoving());
}
