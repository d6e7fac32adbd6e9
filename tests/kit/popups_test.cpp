#include "kit/question.h"
#include "testing/game_app.h"
#include "testing/logged.h"

TEST_CASE("kit: the Back key reaches a popup only while it is shown")
{
    GameApp game;
    const auto open = [&] { return &game.popups.open(Node::make<Notice>(game.resources, NoticeText{.title = "Title"})); };
    const auto *first = open(), *second = open();
    auto& window = game.windows.add<Notice>(game.resources, NoticeText{}); // opened last, so the key is its own
    int closed = 0;
    window.on(CLOSE, window.lifetime(), [&] { ++closed; });
    game.platform->back();
    CHECK(closed == 1);
    window.remove();
    game.platform->back();
    CHECK(game.popups.shown() == second);
    CHECK(game.popups.shown() != first);
    game.platform->back();
    CHECK(game.popups.isEmpty());
    game.platform->back();
}
