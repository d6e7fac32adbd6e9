#include "controls/control.h"
#include "kit/balance_text.h"
#include "kit/text_formats.h"
#include "sound/sounds.h"
#include "testing/game_app.h"
#include "testing/logged.h"

namespace {
BalanceText& showBalance(GameApp& game, std::int64_t credits)
{
    game.model.player.setCredits(credits);
    return game.windows.add<BalanceText>(game.resources, Size{200, 40}, boldText(32));
}
}

TEST_CASE("menu: the balance counts up before a popup comes, and falls at once")
{
    GameApp game;
    auto& player = game.model.player;
    auto& text = showBalance(game, 100'00);
    CHECK(text.text() == "$100");

    text.setNextSound(std::string(AppSound::COIN_COLLECT));
    LoggedLines log;
    player.setCredits(250'00);
    game.popups.open(Node::make<Control>());
    CHECK(log.contain("CoinCollect"));
    game.frames(30);
    CHECK(text.text() > "$160");
    CHECK(text.text() < "$190");
    CHECK(!game.popups.shown());
    game.frames(31);
    CHECK(text.text() == "$250");
    CHECK(game.popups.shown());

    log.lines.clear();
    player.setCredits(9'999'999'999'00);
    CHECK(!log.contain("CoinCollect"));
    text.finishCount();
    CHECK(text.text() == "$9,999,999,999");
    player.setCredits(300'00);
    CHECK(text.text() == "$300");
    player.setCredits(400'00);
    player.dispatch(AppEvent::PLAYER_RECONNECT);
    CHECK(text.text() == "$400");
    CHECK(!game.popups.isHeld());
}

TEST_CASE("menu: what a hand has brought is not counted before the player has read how it ended")
{
    GameApp game;
    auto& player = game.model.player;
    auto& text = showBalance(game, 100'00);
    auto hold = game.popups.holdNews();
    player.setCredits(150'00);
    game.popups.openNews(Node::make<Control>());
    game.frames(70);
    CHECK(text.text() == "$100");
    hold.reset();
    CHECK(!game.popups.shown());
    game.frames(70);
    CHECK(text.text() == "$150");
    CHECK(game.popups.shown());
}

TEST_CASE("menu: a balance that is removed while it counts keeps no popup away")
{
    GameApp game;
    auto& text = showBalance(game, 100'00);
    game.model.player.setCredits(500'00);
    game.popups.open(Node::make<Control>());
    CHECK(!game.popups.shown());
    text.remove();
    game.frames(2);
    CHECK(game.popups.shown());
}
