#include "messages/engine/errors.h"
#include "play.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"
#include "testing/logged.h"

namespace {
struct AnyServer : BothManners, Play { };
}

TEST_CASE_FIXTURE(AnyServer, "round: a hand that another session keeps is no obstacle, and comes back when it is free")
{
    const PossibleLog refused("VPResumeGame failed! error=SessionStillActive");
    const auto session = player.session;
    go(*this, At::Dealt);
    app.services.connectionFlow.logOut(); // as after a crash: the next login does not know the session
    logIn();
    sitDown();
    CHECK(after([&] { round->start([] {}); }) == (isLiteral ? "" : "D"));
    if (isLiteral) {
        {
            const ExpectedLog failed("VPDeal failed!");
            for (const bool isOurs : {false, true}) { // After a long loss of the link, this device knows its last session.
                player.earlierSession = isOurs ? session : "";
                failNext<VPDealRequest>(Response::NO_CODE);
                CHECK(press() == "RF");
                CHECK(notice == (isOurs ? GeneralPokerMessage::TRANSACTION_ERROR : GeneralPokerMessage::NOT_DEALT));
            }
        }
        CHECK(press() == "D");
        turned();
        playOn(*this);
        world.moveClock(91'000);
        REQUIRE(until([this] { return !app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().empty(); }));
        CHECK(press() == "D");
    }
    CHECK(dealt.held == std::vector{0, 1});
}

TEST_CASE_FIXTURE(AnyServer, "round: who comes back finds his hand as he left it")
{
    const auto before = player.credits();
    std::int64_t won = 0;
    for (const auto place : {At::Dealt, At::Won, At::Picking, At::Doubled}) {
        CAPTURE(int(place));
        sitDown();
        go(*this, place);
        if (place == At::Dealt)
            round->hold({0, 1, 4});
        const auto step = round->step();
        const auto win = round->win(), stake = round->stake();
        const auto hand = app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().front().gameInstanceId;
        logIn(); // as after a crash
        sitDown();
        std::int64_t bet = 0;
        round->on(Round::RESTORED, owner, [&](std::int64_t restored) { bet = restored; });
        CHECK(after([&] { round->start([] {}); }) == std::string(1, "DWP+"[int(place) - 1]));
        turned();
        CHECK(bet == BET);
        CHECK(round->step() == step);
        CHECK(round->win() == win);
        CHECK(round->stake() == stake);
        if (place == At::Dealt)
            CHECK(dealt.held == std::vector{0, 1, 4});
        if (place == At::Picking)
            CHECK(doubleUp.picked == 3);
        if (place == At::Doubled)
            CHECK(decided.sound == TableSound::DOUBLE_UP_WIN_1);
        collected = {};
        playOn(*this);
        won += collected.won;
    }
    CHECK(player.credits() == before - 4 * BET + won);
}

TEST_CASE_FIXTURE(AnyServer, "round: whoever leaves before his cards come finds them at the next table, and bets only once")
{
    const auto before = player.credits();
    round->press(BET);
    sitDown();
    const auto open = [this] {
        round->start([] {});
        round->press(BET); // which does nothing while the table looks for a hand
    };
    CHECK(after(open) == "D");
    CHECK(player.credits() == before - BET);
}

TEST_CASE_FIXTURE(AnyServer, "round: whoever has gone on with his hand on another device sees that as he comes back")
{
    const auto hand = [this] { return app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().front().gameInstanceId; };
    go(*this, At::Won);
    const auto won = round->win();
    CHECK(after([this] { logIn(); }) == "");
    ask(VPDoubleUpDealRequest{hand(), {}});
    app.model.catalogue.byId(JACKS_OR_BETTER)->incompleteById(hand())->session.clear(); // that device has left it
    CHECK(after([this] {
        player.dispatch(AppEvent::PLAYER_RECONNECT);
        player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
    }) == "P");
    CHECK(round->stake() == won);
    playOn(*this);

    go(*this, At::Dealt);
    ask(VPDrawRequest{.gameInstanceId = hand(), .hold = std::vector{0}});
    CHECK(after([this] { logIn(); }) == "L");
    turned();
    CHECK(round->canChangeBet());

    const ExpectedLog refused(" failed! error=GameNotInProgress");
    go(*this, At::Won);
    const auto doubled = hand();
    ask(VPDoubleUpDealRequest{doubled, std::vector{12, 0, 1, 2, 3}});
    ask(VPDoubleUpSelectRequest{doubled, 1});
    CHECK(press() == "-"); // he has lost there what he would collect here
    turned();

    go(*this, At::Won);
    ask(VPCompleteGameRequest{hand()});
    CHECK(after([this] { logIn(); }) == "RF");
    CHECK(notice == GeneralPokerMessage::HAND_GONE);
}

TEST_CASE_FIXTURE(Play, "round: whoever does not get his hand back reads whether another device plays it")
{
    const ExpectedLog refused("VPResumeGame failed!");
    for (const bool isElsewhere : {false, true}) {
        go(*this, At::Dealt);
        const std::string holder = isElsewhere ? "the tablet's" : player.earlierSession = "the one before";
        auto& game = *app.model.catalogue.byId(JACKS_OR_BETTER);
        game.incompleteById(game.incomplete().front().gameInstanceId)->session = holder;
        failNext<VPResumeGameRequest>(ServerError::SessionStillActive);
        CHECK(after([this] {
            player.dispatch(AppEvent::PLAYER_RECONNECT);
            player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES);
        }) == "RF");
        CHECK(notice == (isElsewhere ? GeneralPokerMessage::HAND_GONE : GeneralPokerMessage::TRANSACTION_ERROR));
    }
}

TEST_CASE_FIXTURE(Play, "round: a fault of a moment does not hide a hand that waits, so nobody bets twice")
{
    const ExpectedLog refused("VPResumeGame failed!");
    for (const bool hasEnded : {false, true}) { // the session in which it was dealt
        const auto before = player.credits();
        go(*this, At::Dealt);
        auto& game = *app.model.catalogue.byId(JACKS_OR_BETTER);
        game.incompleteById(game.incomplete().front().gameInstanceId)->session
            = hasEnded ? "" : player.earlierSession = "the one before";
        sitDown();
        failNext<VPResumeGameRequest>(ServerError::Unknown);
        CHECK(press() == "F");
        CHECK(notice == GeneralPokerMessage::TRANSACTION_ERROR);
        CHECK(press() == "D");
        CHECK(player.credits() == before - BET);
        turned();
        playOn(*this);
    }
}

TEST_CASE_FIXTURE(Play, "round: whoever loses two answers in one hand keeps his table")
{
    const ExpectedLog refused(" failed! error=");
    go(*this, At::Dealt);
    const auto hand = app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().front().gameInstanceId;
    ask(VPDrawRequest{.gameInstanceId = hand, .hold = std::vector{0, 1}});
    player.dispatch(AppEvent::PLAYER_RECONNECT);
    CHECK(press() == "W");
    turned();
    ask(VPCompleteGameRequest{hand});
    player.dispatch(AppEvent::PLAYER_RECONNECT);
    CHECK(press() == "R");
    CHECK(notice == "");
}

TEST_CASE_FIXTURE(Play, "round: nobody reads of a fault when his pick was given up while he had no link")
{
    go(*this, At::Picking);
    const ExpectedLog givenUp("VPDoubleUpSelect failed!");
    failNext<VPDoubleUpSelectRequest>(ServerError::Unknown);
    player.dispatch(AppEvent::PLAYER_RECONNECT);
    CHECK(press() == "");
    CHECK(press() == "+");
}

TEST_CASE_FIXTURE(Play, "round: a hold is no pick, whatever happened to the hand meanwhile")
{
    go(*this, At::Dealt);
    const auto hand = app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().front().gameInstanceId;
    round->hold({3});
    ask(VPDrawRequest{.gameInstanceId = hand, .hold = std::vector{0, 1}}); // elsewhere
    ask(VPDoubleUpDealRequest{hand, {}});
    const ExpectedLog refused("VPDraw failed!");
    CHECK(press() == "F");
    CHECK(after([&] { round->goOn(); }) == "P");
    CHECK(doubleUp.picked == 0);
    sitDown();
    CHECK(after([&] { round->start([] {}); }) == "P");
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
            app.platform->pass(300); // since the last tap
            story.clear();
            std::optional<bool> closed;
            if (isAsking)
                round->press(BET);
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
                CHECK(story == "Cr"); // no card is heard to turn that nobody sees
            round.reset();
            CHECK(touched());
            ask(VPListGamesRequest{false});
            CHECK(app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().empty()
                == (isCollecting || (place == At::Ready && !isAsking)));
            // The next table ends what is open.
            sitDown();
            if (const auto& open = app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete(); !open.empty()) {
                after([&] { round->start([] {}); });
                turned();
                playOn(*this);
            }
        }
}

TEST_CASE_FIXTURE(
    Play, "round: a win that can't be collected keeps the table open, unless the hand is over or a second try helps")
{
    const ExpectedLog refused("VPCompleteGame failed!");
    const struct {
        bool hasComeBack;
        int code;
        bool isClosed;
    } cases[]{
        {false, ServerError::Unknown, false}, {true, ServerError::Unknown, true}, {true, ServerError::GameNotInProgress, true}};
    for (const auto& one : cases) {
        CAPTURE(one.hasComeBack);
        CAPTURE(one.code);
        sitDown();
        go(*this, At::Won);
        if (one.hasComeBack)
            player.dispatch(AppEvent::PLAYER_RECONNECT);
        failNext<VPCompleteGameRequest>(one.code);
        std::optional<bool> closed;
        after([&] { round->close([&](bool answer) { closed = answer; }); });
        const bool isCollected = story == "C";
        CHECK(isCollected == (one.isClosed && one.code == ServerError::Unknown));
        CHECK(countSound.empty() == !isCollected);
        round->finish();
        app.frames(1);
        CHECK(closed == one.isClosed);
        if (!one.isClosed)
            playOn(*this);
    }
}
