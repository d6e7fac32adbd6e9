#include "kit/notice.h"
#include "messages/engine/errors.h"
#include "play.h"
#include "poker/round_popups.h"
#include "poker/text_keys.h"
#include "testing/logged.h"
#include <random>

TEST_CASE_FIXTURE(Play, "round: a refused request never loses a hand, nor brings one back for ever")
{
    constexpr int Unknown = ServerError::Unknown, Gone = ServerError::GameNotInProgress, Poor = ServerError::InsufficientCredits;
    const struct {
        At place;
        int type, code;
        std::string_view story;
    } cases[]{
        {At::Ready, VPDealRequest::MESSAGE_TYPE.id, Poor, "$"},
        {At::Ready, VPDealRequest::MESSAGE_TYPE.id, Gone, "RF"},
        {At::Ready, VPDealRequest::MESSAGE_TYPE.id, Unknown, "RF"},
        {At::Dealt, VPDrawRequest::MESSAGE_TYPE.id, Unknown, "F"},
        {At::Dealt, VPDrawRequest::MESSAGE_TYPE.id, Gone, ""},
        {At::Won, VPCompleteGameRequest::MESSAGE_TYPE.id, Unknown, "F"},
        {At::Won, VPCompleteGameRequest::MESSAGE_TYPE.id, Gone, ""},
        {At::Picking, VPDoubleUpSelectRequest::MESSAGE_TYPE.id, Poor, "F"},
        {At::Picking, VPDoubleUpSelectRequest::MESSAGE_TYPE.id, Gone, ""},
        {At::Doubled, VPCompleteGameRequest::MESSAGE_TYPE.id, Unknown, "F"},
        {At::Doubled, VPCompleteGameRequest::MESSAGE_TYPE.id, Gone, ""},
    };
    const ExpectedLog refused(" failed! error=");
    for (const auto& expected : cases) {
        CAPTURE(expected.type);
        CAPTURE(expected.code);
        sitDown();
        go(*this, expected.place);
        const auto step = round->step();
        const auto win = round->win(), stake = round->stake();
        world.turnSwitch("reply", {{"type", expected.type}, {"code", expected.code}, {"times", 1}});
        CHECK(press() == expected.story);
        CHECK(after([&] { round->goOn(); }) == ""); // all stands as it did
        CHECK(round->step() == step);
        CHECK(round->win() == win);
        CHECK(round->stake() == stake);
        CHECK(app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().size() == std::size_t(expected.place != At::Ready));
        playOn(*this);
        CHECK(app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().empty());
    }
}

TEST_CASE_FIXTURE(Play, "round: whatever hides an open hand, the table shows it before the player can bet again")
{
    const PossibleLog refused(" failed! error=Unknown");
    const auto balanceAfterBet = player.credits() - BET;
    const VPDealRequest deal{JACKS_OR_BETTER, BET, {}};
    const auto dealElsewhere = [&] { ask(deal); };
    SUBCASE("an answer that is a failure, though the server has dealt")
    {
        failNext<VPDealRequest>(ServerError::Unknown);
        CHECK(after([&] {
            round->press(BET);
            app.resources.server.send(deal);
        }) == "RD");
    }
    SUBCASE("dealt in this session while this table is open")
    {
        CHECK(after(dealElsewhere) == "D");
    }
    SUBCASE("left on another device, where the player may go on")
    {
        round.reset();
        dealElsewhere();
        sitDown();
        auto* game = app.model.catalogue.byId(JACKS_OR_BETTER);
        game->incompleteById(game->incomplete().front().gameInstanceId)->session.clear();
        CHECK(after([this] { player.dispatch(AppEvent::PLAYER_INCOMPLETE_GAMES); }) == "");
        CHECK(press() == "D");
    }
    SUBCASE("a list that has failed")
    {
        round.reset();
        dealElsewhere();
        app.model.catalogue.purgeIncomplete();
        failNext<VPListGamesRequest>(ServerError::Unknown);
        sitDown();
        CHECK(after([this] { round->start([] {}); }) == "");
        CHECK(press() == "D");
    }
    SUBCASE("a state that has failed")
    {
        round.reset();
        dealElsewhere();
        failNext<VPGameStateRequest>(ServerError::Unknown);
        sitDown();
        CHECK(after([this] { round->start([] {}); }) == "");
        CHECK(press() == "D");
    }
    turned();
    CHECK(round->step() == Round::Step::Draw);
    CHECK(player.credits() == balanceAfterBet);
    playOn(*this);
}

TEST_CASE_FIXTURE(Play, "round: a win that was refused, once or twice, still stands, to be collected by hand")
{
    const ExpectedLog refused(" failed! error=Unknown");
    for (const bool isRefusedTwice : {false, true}) {
        player.vpConfig.doubleUpEnabled = false;
        setPlayer({{"cards", JACKS}});
        press();
        turned();
        round->hold({0, 1});
        CHECK(press() == "W");
        failNext<VPCompleteGameRequest>(ServerError::Unknown, isRefusedTwice ? 2 : 1);
        CHECK(turned() == "F"); // it has collected itself
        CHECK(after([&] { round->goOn(); }) == "");
        CHECK_FALSE(round->collectsItself());
        CHECK(round->step() == Round::Step::Collect);
        CHECK(round->win() == drawn.won);
        CHECK(press() == (isRefusedTwice ? "F" : "C"));
        if (isRefusedTwice) {
            CHECK(after([&] { round->goOn(); }) == "");
            CHECK(round->win() == drawn.won);
            CHECK(press() == "C");
            round->finish();
            go(*this, At::Dealt);
            failNext<VPDrawRequest>(ServerError::Unknown);
            CHECK(press() == "F"); // the first failure of the next hand
            CHECK(press() == "W");
            failNext<VPCompleteGameRequest>(ServerError::Unknown);
            CHECK(turned() == "F"); // not the second failure in a row, since the draw has succeeded
        }
        playOn(*this);
        CHECK(app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().empty());
    }
}

TEST_CASE_FIXTURE(Play, "round: a win that was collected although the answer was a failure, or was lost, is in the balance")
{
    const ExpectedLog refused(" failed! error=");
    for (const bool isLost : {true, false}) {
        go(*this, At::Won);
        const auto before = player.credits();
        ask(VPCompleteGameRequest{app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete().front().gameInstanceId});
        const auto balance = player.credits();
        if (isLost) {
            player.dispatch(AppEvent::PLAYER_RECONNECT); // with this balance
            CHECK(press() == "R"); // without a word
        } else {
            player.setCredits(before);
            failNext<VPCompleteGameRequest>(ServerError::Unknown);
            CHECK(press() == "F");
            CHECK(after([&] { round->goOn(); }) == "R");
        }
        CHECK(until([&] { return player.credits() == balance; }));
    }
}

TEST_CASE_FIXTURE(Play, "round: nothing tells of a lost hand before its cards, and a new level waits until that has been read")
{
    setPlayer({{"level", 1}});
    std::int64_t shown = 0;
    round->on(Round::LEVELS, owner, [&] { shown = player.playerExperience(); });
    const auto lose = [&] {
        setPlayer({{"cards", RUBBISH}});
        CHECK(press() == "D");
        turned();
        const auto before = shown = player.playerExperience();
        CHECK(press() == "L");
        REQUIRE(until([&] { return player.playerExperience() > before; }));
        app.frames(2);
        CHECK(shown == before);
    };
    const auto openLevel = [this] { return app.popups.openNews(Node::make<Notice>(app.resources, NoticeText{})); };
    lose();
    auto level = openLevel();
    turned();
    CHECK(shown == player.playerExperience());
    CHECK_FALSE(level->stage());
    const auto urgent = app.popups.openNext(Node::make<Notice>(app.resources, NoticeText{}));
    CHECK(urgent->stage());
    urgent.close();
    app.frames(1);
    CHECK_FALSE(level->stage());
    round->wasRead();
    CHECK(level->stage());
    level.close();
    app.frames(1);

    lose();
    level = openLevel();
    turned();
    CHECK(press() == ""); // it only shows the level
    CHECK(level->stage());
    level.close();
    app.frames(1);
    setPlayer({{"cards", RUBBISH}});
    CHECK(press() == "D");
    turned();

    CHECK(after([&] {
        round->press(BET);
        level = openLevel(); // the server tells of it before it answers
    }) == "L");
    CHECK_FALSE(level->stage());
}

TEST_CASE_FIXTURE(Play, "round: a hand that the server knows no more is let go")
{
    const ExpectedLog refused(" failed! error=GameNotInProgress");
    auto& open = *app.model.catalogue.byId(JACKS_OR_BETTER);
    go(*this, At::Won);
    failNext<VPCompleteGameRequest>(ServerError::GameNotInProgress, 2);
    CHECK(press() == "");
    CHECK(press() == "RF");
    CHECK(notice == GeneralPokerMessage::HAND_GONE);
    CHECK(open.incomplete().empty());

    // Nor does it keep others from coming back.
    go(*this, At::Dealt);
    const auto hand = open.incomplete().front().gameInstanceId;
    open.purgeIncomplete();
    open.addIncomplete({"gone", JACKS_OR_BETTER, "session"});
    open.addIncomplete({hand, JACKS_OR_BETTER, "session"});
    sitDown();
    CHECK(after([&] { round->start([] {}); }) == "D");
    turned();
    CHECK(dealt.held == std::vector{0, 1});
    playOn(*this);
    CHECK(open.incomplete().empty());
}

TEST_CASE_FIXTURE(Play, "round: the main button is dull only while its own answer is late, also if that is a refusal")
{
    const ExpectedLog refused("VPResumeGame failed!");
    const auto late = [this](const std::function<void()>& ask) {
        return after([&] {
            app.resources.server.pause();
            ask();
            app.platform->pass(400);
            CHECK(round->canPress());
            app.platform->pass(200);
            CHECK_FALSE(round->canPress());
            app.resources.server.resume();
        });
    };
    app.model.catalogue.byId(JACKS_OR_BETTER)->addIncomplete({"gone", JACKS_OR_BETTER, "session"});
    CHECK(late([this] { round->start([] {}); }) == "");
    go(*this, At::Dealt);
    app.platform->pass(300); // if the time limit of the deal still ran, the button would be dull too early
    CHECK(late([this] { round->press(BET); }) == "W");
}

// Any call at any moment: never a dead end, never a hand lost, and the server has the same balance.
TEST_CASE_FIXTURE(Play, "round: whatever the player does, in whatever order, he can always go on")
{
    std::minstd_rand random(7);
    const auto roll = [&](int sides) { return int(random() % unsigned(sides)); };
    const auto answered = [this] { return until([this] { return !round->isWaiting(); }); };
    const auto& open = app.model.catalogue.byId(JACKS_OR_BETTER)->incomplete();
    const auto comeBack = [&] {
        sitDown();
        round->start([] {});
    };
    const std::function<void()> actions[]{
        [&] { round->press(BET); },
        [&] { round->press(BET); },
        [&] { round->doubleUp(); },
        [&] { round->doubleUp(); },
        [&] { round->hold({roll(5)}); },
        [&] { round->turned(); },
        [&] { round->turned(); },
        [&] { round->finish(); },
        [&] { player.vpConfig.doubleUpEnabled = roll(8) > 0; },
        [&] { round->close([&](bool isClosed) { isClosed ? comeBack() : void(); }); },
        [&] { app.frames(1); },
        [&] { app.platform->pass(300); },
        [&] { round->goOn(); },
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
    ask(VPInitRequest{JACKS_OR_BETTER}); // its answer comes after that to a deal which he has left
    for (int left = 0; left < 5 && !open.empty(); ++left) { // hands that he has left while they were dealt
        sitDown();
        after([&] { round->start([] {}); });
        turned();
        playOn(*this);
    }
    CAPTURE(all);
    CHECK(hasSeenAll());
    CHECK(open.empty());
    const auto shown = player.credits();
    logIn();
    CHECK(open.empty());
    CHECK(player.credits() == shown);
}

TEST_CASE_FIXTURE(Play, "round: a new level is told of before the next hand, unless its art is still on its way")
{
    const auto collects = [this] {
        go(*this, At::Won);
        CHECK(press() == "C");
        collected.levels.gameId = JACKS_OR_BETTER;
        collected.levels.gameLevel = collected.levels.playerLevel = 2;
    };
    collects();
    std::optional<Lifetime> table;
    addRoundPopups(app.resources, *round, owner, table.emplace(), [] {});
    const auto tell = [this] { round->dispatch(Round::COLLECTED, collected); };
    CHECK(after(tell) == "C");
    const auto closePopup = [this] {
        REQUIRE(until([this] { return app.popups.shown() != nullptr; }));
        app.popups.shown()->dispatch(CLOSE);
    };
    CHECK(after(closePopup).empty()); // his level comes first, then that of the game
    CHECK(after(closePopup) == "R");

    table.reset();
    collects();
    addRoundPopups(app.resources, *round, owner, table.emplace(), [] {});
    const auto atlas = app.resources.artFiles.packagedAtlases().back();
    app.assets.removeAtlas(atlas.name);
    app.resources.loader.loadLater({.atlases = {atlas}}, owner);
    const auto tellEarly = [&] {
        tell();
        CHECK(app.popups.isEmpty());
    };
    CHECK(after(tellEarly) == "CR");
    table.reset(); // he leaves it
    CHECK(until([this] { return app.popups.shown() != nullptr; }));
}
