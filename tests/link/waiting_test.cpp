#include "link/client_run.h"
#include "testing/logged.h"

// A guest at his second start.
static void comeBack(SlowVisit& visit)
{
    visit.run->goOn();
    visit.run->settle();
    visit.restart();
}

TEST_CASE("link: who waits is told why, and need not press anything once he or the services have mended it")
{
    const ExpectedLog given("errorString=ConnectionLost"); // This service answers no request.
    SlowVisit visit;
    comeBack(visit);
    auto& prompt = visit.run->prompt;
    const auto comesBack = [&] {
        visit.run->settle();
        CHECK(visit.run->isIn());
        CHECK_FALSE(prompt.isOpen());
        CHECK(visit.run->taps == 0);
    };
    visit.wait(10); // at the start
    CHECK_FALSE(prompt.isOpen());
    visit.wait(10);
    CHECK(prompt.isOpen());
    comesBack();

    visit.run->monitor.fakeTimeout(); // at a table, where he has waited already
    visit.wait(10);
    CHECK(prompt.isOpen());
    comesBack();

    const auto leave = [&](int seconds) {
        visit.run->window.dispatch(DEACTIVATE);
        visit.wait(seconds);
        visit.run->window.dispatch(ACTIVATE);
    };
    const auto hangUp = [&] { std::exchange(visit.service.network.reports, {}).closed(); };
    for (const int seconds : {10, 300}) {
        leave(seconds);
        hangUp(); // meanwhile, but it is heard only now
        CHECK_FALSE(prompt.isOpen());
        comesBack();
    }
    visit.wait(1);
    hangUp();
    CHECK(prompt.isOpen());
    leave(10);
    comesBack();
}

TEST_CASE("link: in a browser, whoever has not played for long was away, unless he has played on after the warning")
{
    using Loss = HealthMonitor::Loss;
    for (const bool isInBrowser : {false, true})
        for (const bool playsOn : {false, true}) {
            CAPTURE(isInBrowser);
            CAPTURE(playsOn);
            SlowVisit visit;
            visit.service.network.isInBrowser = isInBrowser;
            visit.start();
            comeBack(visit);
            visit.run->settle();
            Loss loss{};
            visit.run->monitor.on(HealthMonitor::LOST, visit.run->owner, [&](Loss how) { loss = how; });
            visit.service.network.reports.received(encodeFrame(IdleWarningFrame{}) + encodeFrame(PingAnswerFrame{}));
            visit.service.network.sent.clear();
            if (playsOn)
                visit.run->link.transactionHandler.send(VPListGamesRequest{});
            visit.clock.time += 5000; // longer than from one heartbeat to the next
            visit.run->loop.turn();
            const auto& sent = visit.service.network.sent;
            CHECK(std::ranges::any_of(sent, [](const Frame& frame) { return std::holds_alternative<PingFrame>(frame); })
                == (playsOn || !isInBrowser));
            std::exchange(visit.service.network.reports, {}).closed();
            CHECK(loss == (isInBrowser && !playsOn ? Loss::Idle : Loss::Closed));
            visit.run->monitor.start(); // after the next login, no warning has come
            visit.run->link.serverLink.dispatch(ServerLink::CLOSED);
            CHECK(loss == Loss::Closed);
        }
}

TEST_CASE("link: a request at which the server hangs up each time fails in the end")
{
    const ExpectedLog lost("errorString=ConnectionLost");
    SlowVisit visit;
    comeBack(visit);
    visit.run->settle();
    bool isAnswered = false;
    visit.run->link.transactionHandler.send(PlayerCardRequest{7}, visit.run->owner, [&](const auto&) { isAnswered = true; });
    for (int losses = 0; losses < 10 && !isAnswered; ++losses) {
        std::exchange(visit.service.network.reports, {}).closed();
        visit.run->settle();
    }
    CHECK(isAnswered);
}

TEST_CASE("link: one tap is enough, whatever fails after it")
{
    const ExpectedLog rest("failed: "), attempts("login attempt"), closed("Authentication error");
    for (int moment = 0; moment < 3; ++moment) { // REST, the router, the game server
        SlowVisit visit;
        comeBack(visit);
        visit.run->settle();
        std::exchange(visit.service.network.reports, {}).closed();
        REQUIRE(visit.run->prompt.press());
        for (int answers = 0; answers < moment; ++answers, visit.run->loop.turn())
            visit.service.serveNext();
        visit.service.serveNext(SlowService::Way::Fail);
        for (int seconds = 0; seconds < 15; ++seconds, visit.clock.time += 1000)
            for (visit.run->loop.turn(); visit.service.serveNext(); visit.run->loop.turn()) { }
        CHECK(visit.run->isIn());
    }
}

TEST_CASE("link: whoever logs in for the first time need not press again when the link closes meanwhile")
{
    const ExpectedLog attempt("login attempt"), closed("Authentication error: ConnectionClosed");
    SlowVisit visit;
    visit.run->goOn();
    while (visit.service.network.sent.empty()) { // until the game server has been asked to let him in
        visit.service.serveNext();
        visit.run->loop.turn();
    }
    visit.service.serveNext(SlowService::Way::Fail);
    visit.run->settle();
    CHECK(visit.run->isIn());
    CHECK(visit.run->taps == 0);
}

TEST_CASE("link: an answer that names no player throws nobody out of his game")
{
    for (const auto* body : {"", "{}"}) {
        CAPTURE(body);
        SlowVisit visit;
        comeBack(visit);
        auto& run = *visit.run;
        run.goOn();
        run.settle();
        const ExpectedLog failed("login attempt"), nobody("the answer names nobody");
        int answers = 0, changes = 0;
        run.link.model.player.on(AppEvent::PLAYER_CHANGE_ME, run.owner, [&] { ++changes; });
        run.link.transactionHandler.send(PlayerCardRequest{7}, run.owner, [&](const auto&) { ++answers; });
        run.monitor.fakeTimeout();
        visit.service.http.answer(200, body);
        run.settle();
        CHECK(visit.hasHisAccount());
        CHECK(run.taps == 0);
        CHECK(changes == 0);
        CHECK(answers == 0); // his request goes on
    }
}

TEST_CASE("link: an empty answer signs nobody up, and keeps no guest out of his account")
{
    const ExpectedLog refused("failed: "), attempt("login attempt");
    for (const bool isGuest : {true, false}) {
        CAPTURE(isGuest);
        SlowVisit visit;
        if (isGuest) {
            comeBack(visit);
            visit.run->settle();
        }
        visit.run->connectionFlow.signUp({"ann@home.example", "Ann", "", "a long password"});
        if (isGuest)
            visit.service.serveNext(); // logs him in
        visit.service.http.answer(200, "");
        visit.run->settle();
        CHECK(visit.hasHisAccount());
        visit.restart();
        visit.run->settle();
        CHECK(visit.run->taps == 0);
        CHECK(visit.hasHisAccount());
        CHECK(visit.service.accounts.contains("ann@home.example")); // by now
    }
}
