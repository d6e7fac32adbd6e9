#include "kit/notice.h"
#include "messages/engine/errors.h"
#include "poker/round.h"
#include "poker/table_sounds.h"
#include "testing/logged.h"
#include "testing/seat.h"
#include <random>

namespace {
constexpr int JacksOrBetter = 8;
constexpr std::int64_t Bet = 500;
// The five cards of a deal and those that a draw may bring.
const Json Jacks{9, 22, 1, 15, 29, 3, 17, 31, 45, 20}, Rubbish{0, 15, 30, 45, 10, 1, 16, 31, 46, 11};
constexpr auto DealerLoses = "gaffe 1,2,3,4,5", DealerWins = "gaffe 12,0,1,2,3", DealerTies = "gaffe 0,13,26,39,1";

// A player at a table that shows nothing.
struct Play : Seat {
    Play()
    {
        setPlayer({{"developer", true}});
        player.vpConfig.doubleUpEnabled = true;
        sitDown();
    }
    void sitDown()
    {
        round.emplace(look, JacksOrBetter, paylines);
        const auto tell = [this](auto event, auto letter) {
            round->on(event, owner, [this, letter](const auto& data) { story += letter(data); });
        };
        tell(Round::DEALT, [this](const Round::Dealt& data) { return dealt = data, 'D'; });
        tell(Round::DRAWN, [this](const Round::Drawn& data) { return drawn = data, data.won > 0 ? 'W' : 'L'; });
        tell(Round::DOUBLE_UP_DEALT, [this](const Round::DoubleUpDealt& data) { return doubleUp = data, 'P'; });
        tell(Round::DECIDED, [this](const Round::Decided& data) {
            decided = data;
            return data.isPush ? '=' : data.won > 0 ? '+' : '-';
        });
        tell(Round::COLLECTED, [this](const Round::Collected& data) { return collected = data, 'C'; });
        tell(Round::RESET, [](Round::Cards cards) { return cards == Round::Cards::Stay ? 'r' : 'R'; });
        tell(Round::HURRY, [](::Nothing) { return 'H'; });
        tell(Round::CANNOT_PAY, [](::Nothing) { return '$'; });
        tell(Round::FAILED, [](::Nothing) { return 'F'; });
        tell(AppEvent::VIBRATE, [](::Nothing) { return '~'; });
        round->on(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, owner, [this](const std::string& sound) { countSound = sound; });
    }
    // What is told until the server has answered all that this brings.
    std::string after(const std::function<void()>& happens)
    {
        story.clear();
        happens();
        REQUIRE(until([this] { return !round->isWaiting(); }));
        return story;
    }
    std::string press()
    {
        return after([this] { round->press(Bet); });
    }
    std::string turned()
    {
        return after([this] { round->turned(); });
    }

    Player& player = app.model.player;
    Settings& settings = app.resources.settings;
    TableFiles files{app.resources.app, app.resources.config, app.resources.languages, settings, 1};
    TableLook look{app.resources, app.resources.skin, files};
    Paylines paylines{ask(VPInitRequest{JacksOrBetter}).paylines};
    std::optional<Round> round;
    std::string story, countSound;
    Round::Dealt dealt;
    Round::Drawn drawn;
    Round::DoubleUpDealt doubleUp;
    Round::Decided decided;
    Round::Collected collected;
};
}

TEST_CASE_FIXTURE(Play, "round: a win is doubled, tied and collected, and both ends agree on every figure")
{
    app.resources.console.enter("fourOfAKind");
    const auto before = player.credits();
    CHECK(press() == "D");
    CHECK(player.credits() == before - Bet);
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
        {DealerLoses, "+", TableSound::DOUBLE_UP_WIN_1, 2},
        {DealerTies, "=", TableSound::PLAY_AGAIN_TURBO, 2},
        {DealerLoses, "+", TableSound::DOUBLE_UP_WIN_2, 4},
        {DealerLoses, "+", TableSound::DOUBLE_UP_WIN_3, 8},
        {DealerLoses, "+", TableSound::DOUBLE_UP_BIG_WIN, 16},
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
    CHECK(player.credits() == before - Bet + collected.won);
    CHECK(press().empty()); // new levels are being told
    round->finish();
    CHECK(story == "R");
    CHECK(round->canChangeBet());
}

TEST_CASE_FIXTURE(Play, "round: with double-up switched off a win collects itself, and stays on show")
{
    player.vpConfig.doubleUpEnabled = false;
    setPlayer({{"cards", Jacks}});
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
    setPlayer({{"cards", Jacks}});
    press();
    turned();
    round->hold({0, 1});
    press();
    turned();
    app.resources.console.enter(DealerWins);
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

namespace {
// Where the player is when something happens to him.
enum class At { Ready, Dealt, Won, Picking, Doubled };
constexpr At EVERYWHERE[]{At::Ready, At::Dealt, At::Won, At::Picking, At::Doubled};

void go(Play& play, At place)
{
    if (place == At::Ready)
        return;
    play.setPlayer({{"cards", Jacks}});
    CHECK(play.press() == "D");
    play.turned();
    play.round->hold({0, 1});
    if (place == At::Dealt)
        return;
    CHECK(play.press() == "W");
    play.turned();
    if (place == At::Won)
        return;
    play.app.resources.console.enter(DealerLoses);
    CHECK(play.after([&] { play.round->doubleUp(); }) == "P");
    play.round->hold({3});
    if (place == At::Picking)
        return;
    CHECK(play.press() == "+");
    play.turned();
}

// To the end of whatever hand is open.
void playOn(Play& play)
{
    for (int presses = 0; !play.round->canChangeBet() && presses < 10; ++presses) {
        if (!play.round->canPress())
            play.round->hold({1});
        play.press();
        play.turned();
        play.round->finish();
    }
    CHECK(play.round->canChangeBet());
}
}

TEST_CASE_FIXTURE(Play, "round: a refused request never loses a hand, nor brings one back for ever")
{
    constexpr int Unknown = ServerError::Unknown, Gone = ServerError::GameNotInProgress, Poor = ServerError::InsufficientCredits;
    const struct {
        At place;
        int type, code, times;
        std::string_view story;
        bool isKept; // for the next table
    } cases[]{
        {At::Ready, VPDealRequest::messageType.id, Poor, 1, "$", false},
        {At::Ready, VPDealRequest::messageType.id, Gone, 1, "R", false},
        {At::Ready, VPDealRequest::messageType.id, Unknown, 1, "R", false},
        {At::Dealt, VPDrawRequest::messageType.id, Unknown, 1, "FR", true},
        {At::Dealt, VPDrawRequest::messageType.id, Gone, 1, "D", true},
        {At::Won, VPCompleteGameRequest::messageType.id, Unknown, 1, "FR", true},
        {At::Won, VPCompleteGameRequest::messageType.id, Gone, 1, "W", true},
        {At::Picking, VPDoubleUpSelectRequest::messageType.id, Poor, 1, "FR", true},
        {At::Picking, VPDoubleUpSelectRequest::messageType.id, Gone, 1, "P", true},
        {At::Doubled, VPCompleteGameRequest::messageType.id, Gone, 1, "+", true},
    };
    const ExpectedLog refused(" failed! error=");
    for (const auto& expected : cases) {
        CAPTURE(expected.type);
        CAPTURE(expected.code);
        sitDown();
        go(*this, expected.place);
        const auto hands = app.model.catalogue.byId(JacksOrBetter)->incomplete();
        turnSwitch("reply", {{"type", expected.type}, {"code", expected.code}, {"times", expected.times}});
        CHECK(press() == expected.story);
        CHECK(app.model.catalogue.byId(JacksOrBetter)->incomplete().size() == hands.size());
        CHECK(hands.size() == std::size_t(expected.isKept));
        turned();
        if (expected.isKept && round->canChangeBet()) {
            sitDown();
            CHECK(after([&] { round->restore(hands.front().gameInstanceId, [&] { round->start(); }); }) != "");
            turned();
        }
        playOn(*this);
        CHECK(app.model.catalogue.byId(JacksOrBetter)->incomplete().empty());
    }
}

TEST_CASE_FIXTURE(Play, "round: a hand that the server knows no more is let go")
{
    const ExpectedLog refused(" failed! error=GameNotInProgress");
    auto& open = *app.model.catalogue.byId(JacksOrBetter);
    go(*this, At::Won);
    failNext<VPCompleteGameRequest>(ServerError::GameNotInProgress, 2);
    CHECK(press() == "W");
    turned();
    CHECK(press() == "FR");
    CHECK(open.incomplete().empty());

    // Nor does it keep others from coming back.
    go(*this, At::Dealt);
    const auto hand = open.incomplete().front().gameInstanceId;
    open.purgeIncomplete();
    open.addIncomplete({"gone", JacksOrBetter, "session"});
    open.addIncomplete({hand, JacksOrBetter, "session"});
    sitDown();
    CHECK(after([&] { round->restore("gone", [&] { round->start(); }); }) == "D");
    turned();
    CHECK(dealt.held == std::vector{0, 1});
    playOn(*this);
    CHECK(open.incomplete().empty());
}

TEST_CASE_FIXTURE(Play, "round: who comes back finds his hand as he left it")
{
    const auto before = player.credits();
    std::int64_t won = 0;
    for (const auto place : {At::Dealt, At::Won, At::Picking, At::Doubled}) {
        CAPTURE(int(place));
        sitDown();
        go(*this, place);
        const auto step = round->step();
        const auto win = round->win(), stake = round->stake();
        const auto hand = app.model.catalogue.byId(JacksOrBetter)->incomplete().front().gameInstanceId;
        logIn(); // as after a crash
        sitDown();
        std::int64_t bet = 0;
        round->on(Round::RESTORED, owner, [&](std::int64_t restored) { bet = restored; });
        CHECK(after([&] { round->restore(hand, [&] { round->start(); }); }) == std::string(1, "DWP+"[int(place) - 1]));
        turned();
        CHECK(bet == Bet);
        CHECK(round->step() == step);
        CHECK(round->win() == win);
        CHECK(round->stake() == stake);
        if (place == At::Dealt)
            CHECK(dealt.held == std::vector{0, 1});
        if (place == At::Picking)
            CHECK(doubleUp.picked == 3);
        if (place == At::Doubled)
            CHECK(decided.sound == TableSound::DOUBLE_UP_WIN_1);
        collected = {};
        playOn(*this);
        won += collected.won;
    }
    CHECK(player.credits() == before - 4 * Bet + won);
}

TEST_CASE_FIXTURE(Play, "round: a hold is no pick, whatever happened to the hand meanwhile")
{
    go(*this, At::Dealt);
    const auto hand = app.model.catalogue.byId(JacksOrBetter)->incomplete().front().gameInstanceId;
    round->hold({3});
    ask(VPDrawRequest{.gameInstanceId = hand, .hold = std::vector{0, 1}}); // elsewhere
    ask(VPDoubleUpDealRequest{hand, {}});
    sitDown();
    CHECK(after([&] { round->restore(hand, [&] { round->start(); }); }) == "P");
    CHECK(doubleUp.picked == 0);
    CHECK_FALSE(round->canPress());
    round->hold({0}); // the dealer's
    CHECK_FALSE(round->canPress());
}

TEST_CASE_FIXTURE(Play, "round: whoever leaves gets his win first, and touches come back in any case")
{
    struct Button final : Control {
        Button() { resize({100, 100}); }
    };
    int touches = 0;
    app.stage.add<Button>().on(
        TOUCH, owner, [&](const TouchEvent& event) { touches += event.find(TouchPhase::Began) != nullptr; });
    const auto touched = [&] {
        touches = 0;
        app.platform->tap({50, 50});
        return touches > 0;
    };
    for (const auto place : EVERYWHERE)
        for (const bool isAsking : {false, true}) {
            CAPTURE(int(place));
            CAPTURE(isAsking);
            sitDown();
            go(*this, place);
            const bool isCollecting = place == At::Won || place == At::Doubled;
            story.clear();
            std::optional<bool> closed;
            if (isAsking)
                round->press(Bet);
            CHECK(touched() == !isAsking);
            round->close([&](bool isClosed) { closed = isClosed; });
            CHECK_FALSE(closed.has_value());
            if (isCollecting) {
                REQUIRE(until([&] { return story == "C"; }));
                app.frames(1);
                CHECK_FALSE(closed.has_value()); // until new levels have been told
                round->finish();
            }
            app.frames(1);
            CHECK(closed == true);
            if (isCollecting)
                CHECK(story == "CR");
            round.reset();
            CHECK(touched());
            ask(VPListGamesRequest{false});
            CHECK(app.model.catalogue.byId(JacksOrBetter)->incomplete().empty()
                == (isCollecting || (place == At::Ready && !isAsking)));
            // The next table ends what is open.
            sitDown();
            if (const auto& open = app.model.catalogue.byId(JacksOrBetter)->incomplete(); !open.empty()) {
                after([&] { round->restore(open.front().gameInstanceId, [&] { round->start(); }); });
                turned();
                playOn(*this);
            }
        }
}

TEST_CASE_FIXTURE(Play, "round: a win that can't be collected keeps the table open, unless the hand is over")
{
    const ExpectedLog refused("VPCompleteGame failed!");
    for (const int code : {int(ServerError::Unknown), int(ServerError::GameNotInProgress)}) {
        sitDown();
        go(*this, At::Won);
        failNext<VPCompleteGameRequest>(code);
        std::optional<bool> closed;
        after([&] { round->close([&](bool isClosed) { closed = isClosed; }); });
        app.frames(1);
        CHECK(closed == (code == ServerError::GameNotInProgress));
        CHECK(countSound.empty());
        app.model.catalogue.purgeIncomplete();
    }
}

TEST_CASE_FIXTURE(Play, "round: a popup behind the counting balance stops the player's press, but neither the way home nor a win")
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
    go(*this, At::Ready);

    sitDown();
    go(*this, At::Won);
    popup = count();
    CHECK(after([&] { round->close([](bool) {}); }) == "C");
}

TEST_CASE_FIXTURE(Play, "round: odd replies hold only cards that there are")
{
    CHECK(KeptHolds::slots({4, 0, 9, -1, 0}) == std::vector{0, 4});
    KeptHolds kept(settings);
    settings.set(Setting::pokerHeld("old"), "3,x,1");
    CHECK(kept.held("old") == std::vector{1, 3});
    CHECK(kept.pick("old") == 0);
    CHECK_FALSE(kept.held("other"));
    kept.keepHeld("none", {});
    CHECK(kept.held("none") == std::vector<int>{});
}

// Any call at any moment: never a dead end, never a hand lost, and the server has the same balance.
TEST_CASE_FIXTURE(Play, "round: whatever the player does, in whatever order, he can always go on")
{
    std::minstd_rand random(7);
    const auto roll = [&](int sides) { return int(random() % unsigned(sides)); };
    const auto answered = [this] { return until([this] { return !round->isWaiting(); }); };
    const auto& open = app.model.catalogue.byId(JacksOrBetter)->incomplete();
    const auto comeBack = [&] {
        sitDown();
        if (!open.empty())
            round->restore(open.front().gameInstanceId, [this] { round->start(); });
    };
    const std::function<void()> actions[]{
        [&] { round->press(Bet); },
        [&] { round->press(Bet); },
        [&] { round->doubleUp(); },
        [&] { round->doubleUp(); },
        [&] { round->hold({roll(5)}); },
        [&] { round->turned(); },
        [&] { round->turned(); },
        [&] { round->finish(); },
        [&] { player.vpConfig.doubleUpEnabled = roll(8) > 0; },
        [&] { round->close([&](bool isClosed) { isClosed ? comeBack() : void(); }); },
        [&] { app.frames(1); },
        answered,
        answered,
    };
    const std::string_view events = "DHWLPCR"; // each comes sooner or later, in an order that the server's pace decides
    std::string all;
    const auto hasSeenAll
        = [&] { return std::all_of(events.begin(), events.end(), [&](char event) { return all.find(event) != all.npos; }); };
    for (int i = 0; i < 4000 || (i < 100'000 && !hasSeenAll()); ++i) {
        actions[roll(std::size(actions))]();
        all += std::exchange(story, {});
    }
    answered();
    round->finish();
    app.frames(1);
    answered();
    playOn(*this);
    CAPTURE(all);
    CHECK(hasSeenAll());
    CHECK(open.empty());
    const auto shown = player.credits();
    logIn();
    CHECK(open.empty());
    CHECK(player.credits() == shown);
}
