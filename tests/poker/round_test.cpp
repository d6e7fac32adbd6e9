#include "kit/notice.h"
#include "play.h"
#include "poker/table_sounds.h"
#include "testing/logged.h"

TEST_CASE_FIXTURE(Play, "round: a win is doubled, tied and collected, and both ends agree on every figure")
{
    app.resources.console.enter("fourOfAKind");
    const auto before = player.credits();
    CHECK(press() == "D");
    CHECK(player.credits() == before - BET);
    CHECK(dealt.hand == std::vector{2, 15, 28, 41, 42});
    CHECK_FALSE(round->canChangeBet());
    CHECK(press() == "H"); // the cards
    CHECK(turned().empty());
    CHECK(round->step() == Round::Step::Draw);
    CHECK_FALSE(round->canLeave());
    round->hold({3, 2, 1, 0});
    CHECK(press() == "W");
    CHECK(drawn.winningCards == std::vector{2, 15, 28, 41});
    CHECK(round->win() == 0); // he has not seen it yet, so nothing may tell him
    CHECK(app.popups.isHeld());
    CHECK(turned() == "~");
    CHECK_FALSE(app.popups.isHeld());
    CHECK(round->win() == drawn.won);

    const struct {
        const char* cards;
        const char* result;
        std::string_view sound;
        int times;
    } doubles[]{
        {DEALER_LOSES, "+", TableSound::DOUBLE_UP_WIN_1, 2},
        {DEALER_TIES, "=", TableSound::PLAY_AGAIN_TURBO, 2},
        {DEALER_LOSES, "+", TableSound::DOUBLE_UP_WIN_2, 4},
        {DEALER_LOSES, "+", TableSound::DOUBLE_UP_WIN_3, 8},
        {DEALER_LOSES, "+", TableSound::DOUBLE_UP_BIG_WIN, 16},
    };
    for (const auto& expected : doubles) {
        CAPTURE(expected.sound);
        const auto stake = round->win();
        app.resources.console.enter(expected.cards);
        CHECK(after([&] { round->doubleUp(); }) == "P");
        CHECK(round->win() == 0);
        CHECK(round->stake() == stake);
        CHECK_FALSE(round->canPress());
        round->hold({2});
        CHECK(press() == expected.result);
        CHECK(decided.picked == 2);
        CHECK(decided.others.size() == 4);
        CHECK(decided.sound == expected.sound);
        CHECK(round->win() == drawn.won * expected.times);
        CHECK(turned() == (decided.isPush ? "" : "~"));
    }
    CHECK(press() == "C");
    CHECK(countSound == TableSound::WIN_ROLLUP);
    CHECK(collected.won == drawn.won * 16);
    CHECK(collected.isBigWin);
    CHECK(round->win() == 0); // it is in the balance
    CHECK(player.credits() == before - BET + collected.won);
    CHECK(press().empty()); // new levels are being told
    round->finish();
    CHECK(story == "R");
    CHECK(round->canChangeBet());
}

TEST_CASE_FIXTURE(Play, "round: with double-up switched off a win collects itself, and stays on show")
{
    player.vpConfig.doubleUpEnabled = false;
    setPlayer({{"cards", JACKS}});
    press();
    turned();
    round->hold({0, 1});
    press();
    CHECK(turned() == "C");
    CHECK(round->collectsItself());
    round->finish();
    CHECK(story == "Cr");
    CHECK(round->win() == drawn.won);
    CHECK(press() == "D");
    CHECK(round->win() == 0);
}

TEST_CASE_FIXTURE(Play, "round: a lost double-up may be followed at once, though its cards still turn")
{
    setPlayer({{"cards", JACKS}});
    press();
    turned();
    round->hold({0, 1});
    press();
    turned();
    app.resources.console.enter(DEALER_WINS);
    after([&] { round->doubleUp(); });
    round->hold({1});
    CHECK(press() == "-");
    CHECK(decided.sound == TableSound::DOUBLE_UP_LOSE);
    CHECK(app.popups.isHeld());
    CHECK(press() == "D");
    CHECK_FALSE(app.popups.isHeld());
    CHECK(round->step() == Round::Step::Deal);
    CHECK(turned().empty());
    CHECK(round->step() == Round::Step::Draw);
}

TEST_CASE_FIXTURE(Play, "round: a popup behind the counting balance stops the player's press, but not his win when he leaves")
{
    const auto count = [this] {
        auto counting = std::make_shared<std::unique_ptr<PopupQueue::Hold>>(app.popups.hold());
        round->on(AppEvent::COMPLETE_CREDITS_ROLLUP, owner, [counting] { counting->reset(); });
        return app.popups.open(Node::make<Notice>(app.resources, NoticeText{}));
    };
    auto popup = count();
    CHECK(press().empty());
    CHECK(popup->stage());
    popup.close();
    app.frames(1);
    CHECK(press() == "D");
    turned();

    sitDown();
    go(*this, At::Won);
    popup = count();
    CHECK(after([&] { round->close([](bool) {}); }) == "C");
}

TEST_CASE_FIXTURE(Play, "round: odd replies and settings hold only cards that there are")
{
    CHECK(KeptHolds::validSlots({4, 0, 9, -1, 0}) == std::vector{0, 4});
    KeptHolds kept(app.resources);
    settings.set(Setting::pokerHeld("old"), "3,x,1");
    CHECK(kept.held("old") == std::vector{1, 3});
    CHECK(kept.pick("old") == 0);
    CHECK_FALSE(kept.held("other"));
    kept.keepHeld("none", {});
    CHECK(kept.held("none") == std::vector<int>{});
}

TEST_CASE_FIXTURE(Play, "round: what is held is written when the player pauses, leaves the app or the table, never while he taps")
{
    const auto written = [this](const std::string& hand) { return settings.text(Setting::pokerHeld(hand), "nothing"); };
    {
        KeptHolds kept(app.resources);
        kept.keepHeld("a", {1});
        kept.keepHeld("a", {1, 2});
        CHECK(written("a") == "nothing");
        CHECK(kept.held("a") == std::vector{1, 2});
        app.platform->pass(1600);
        CHECK(written("a") == "1,2");
        kept.keepPick("a", 3);
        app.platform->setActive(false);
        CHECK(written("a") == "pick3");
        app.platform->setActive(true);
        kept.forget("a");
        CHECK(kept.pick("a") == 0);
        kept.keepHeld("b", {});
    }
    CHECK(written("a") == "nothing");
    CHECK(written("b").empty());
}
