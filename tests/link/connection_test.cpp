#include "link/client_world.h"
#include "link/connection_commands.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <nlohmann/json.hpp>

TEST_CASE("link: a guest comes back to his account and balance, and no log line tells how he logs in")
{
    LoggedLines log;
    World world;
    std::int64_t userId = 0, balance = 0;
    {
        TestClient client(world, "device-of-anna");
        REQUIRE(client.connect());
        userId = client.link.model.player.userId;
        const auto deal = client.ask(VPDealRequest{1, 500, {}});
        CHECK(deal.isSuccess);
        balance = client.link.model.player.credits();
        CHECK(balance == 99500);
        CHECK(client.presses == 0);
        const auto& session = client.rest.session();
        for (const auto& secret : {std::string("device-of-anna"), session.applicationToken.text, session.loginToken.text,
                 session.id, client.link.model.player.session, world.settings.staticToken}) {
            CHECK(!secret.empty());
            CHECK(!log.contain(secret));
        }
    }
    TestClient client(world, "device-of-anna");
    CHECK(client.identity.hasGuestAccount());
    REQUIRE(client.connect());
    CHECK(client.link.model.player.userId == userId);
    CHECK(client.link.model.player.credits() == balance);
    CHECK(client.until([&] { return !client.link.model.catalogue.byId(1)->incomplete().empty(); }));
}

namespace {
// A table with real cards, at which the next request can be made to fail.
struct LiveTable {
    World world;
    TestClient client{world, "device-of-ben"};
    std::string hand;

    int losses = 0; // of the link

    LiveTable()
    {
        REQUIRE(client.connect());
        client.monitor.on(HealthMonitor::LOST, client.owner, [this] { ++losses; });
    }

    // Up to just before the step, always with a royal flush.
    void playTo(int step)
    {
        if (step == 0)
            return;
        client.turnSwitch("player", {{"player", client.link.model.player.userId}, {"cards", {8, 9, 10, 11, 12}}});
        const auto deal = client.ask(VPDealRequest{1, 500, {}});
        REQUIRE(deal.isSuccess);
        hand = deal.gameInstanceId;
        if (step > 1)
            CHECK(client.ask(VPDrawRequest{hand, {}, {{0, 1, 2, 3, 4}}, {}, {}}).creditsWon == 125000);
        if (step > 3)
            CHECK(client.ask(VPDoubleUpDealRequest{hand, {}}).isSuccess);
    }

    // How often the request was answered, and whether the last answer was a success.
    template <class Request> std::pair<int, bool> request(Request request, LossyNetwork::Fault fault)
    {
        std::pair<int, bool> answers{0, false};
        client.network.next = fault;
        client.link.transactionHandler.send(std::move(request), client.owner, [&](const auto& reply) {
            ++answers.first;
            answers.second = reply.isSuccess;
        });
        CHECK(client.until([&] { return answers.first > 0 && client.monitor.isConnected(); }));
        client.ask(VPListGamesRequest{false}); // all that the server has to say has come
        return answers;
    }

    std::pair<int, bool> request(int step, LossyNetwork::Fault fault)
    {
        switch (step) {
        case 0:
            return request(VPDealRequest{1, 500, {}}, fault);
        case 1:
            return request(VPDrawRequest{hand, {}, {{0, 1, 2, 3, 4}}, {}, {}}, fault);
        case 2:
            return request(VPCompleteGameRequest{hand}, fault);
        case 3:
            return request(VPDoubleUpDealRequest{hand, {}}, fault);
        case 4:
            return request(VPDoubleUpSelectRequest{hand, 2}, fault);
        case 5:
            client.turnSwitch("player", {{"player", client.link.model.player.userId}, {"forward", 700}});
            return request(HarvestLobbyCreditsRequest{-1, 1}, fault);
        default:
            return request(UpdateConfigurationRequest{.doubleUpEnabled = false}, fault);
        }
    }

    // A login tells what the server thinks.
    void checkBalance()
    {
        auto& player = client.link.model.player;
        const auto credits = player.credits();
        client.connectionFlow.reconnect();
        CHECK(client.until([&] { return !client.monitor.isConnected(); }));
        CHECK(client.until([&] { return client.monitor.isConnected(); }));
        CHECK(player.credits() == credits);
    }
};
}

TEST_CASE("link: whatever is under way when the link fails is answered once, and client and server agree")
{
    using Fault = LossyNetwork::Fault;
    constexpr int Deal = 0, Settings = 6;
    const BothManners manners;
    LiveTable table;
    const ExpectedLog refused(" failed! error=");
    auto& player = table.client.link.model.player;
    for (int step = 0; step < 7; ++step)
        for (const auto fault : {Fault::BeforeRequest, Fault::AfterRequest, Fault::HalfReply}) {
            CAPTURE(step);
            CAPTURE(int(fault));
            table.playTo(step);
            table.losses = 0;
            const auto before = player.credits();
            const auto [answers, isSuccess] = table.request(step, fault);
            CHECK(table.losses == 1);
            CHECK(answers == 1);
            // A deal goes out only once, or it might take two bets. The server refuses what it has carried out already.
            CHECK(isSuccess == (step == Settings || (step != Deal && fault == Fault::BeforeRequest)));
            if (step == Deal)
                CHECK(player.credits() == before - (fault == Fault::BeforeRequest ? 0 : 500));
            if (fault == Fault::HalfReply)
                table.checkBalance();
        }
}

TEST_CASE("link: the player is back at his table whatever keeps him from logging in again")
{
    const auto service = [](const char* path, int status, int delay, int times) {
        return Json{{"path", path}, {"status", status}, {"delay", delay}, {"times", times}};
    };
    const struct {
        const char* name;
        Json body;
        int presses; // of the reconnect prompt, when the link was lost in silence
    } cases[]{
        {"login", {{"answer", "refuse"}, {"times", 2}}, 0},
        {"login", {{"answer", "refuse"}, {"times", 3}}, 1},
        {"login", {{"answer", "silent"}, {"times", 2}}, 0},
        {"login", {{"answer", "silent"}, {"times", 4}}, 1},
        {"rest", service("/accountService/v2/login", 500, 0, 2), 0},
        {"rest", service("/accountService/v2/login", 500, 0, 4), 1},
        {"rest", service("/routerService", 0, 60000, 1), 0},
        {"rest", service("/routerService", 404, 0, 3), 1},
        {"rubbish", 2, 0},
        {"restart", {}, 1},
    };
    LiveTable table;
    const ExpectedLog attempts("login attempt"), refused("Authentication error"), rest("failed: ");
    for (const auto& [name, body, presses] : cases) {
        const std::string fault = body.dump();
        CAPTURE(fault);
        table.client.presses = 0;
        if (name == std::string("rubbish"))
            table.client.http.rubbish = body;
        else if (name == std::string("restart"))
            table.world.restartServer();
        else
            table.client.turnSwitch(name, body);
        CHECK(table.request(6, LossyNetwork::Fault::Silence) == std::pair{1, true});
        CHECK(table.client.presses == presses);
    }
    table.checkBalance();
}

TEST_CASE("link: a login that the player asked for succeeds, fails or waits for him, but always ends")
{
    const ExpectedLog attempts("login attempt"), refused("Authentication error"), rest("failed: "), silence("does not answer");
    LiveTable table;
    auto& client = table.client;
    client.turnSwitch("login", {{"answer", "refuse"}});
    CHECK(!client.connect());
    client.turnSwitch("rest", {{"path", "/routerService"}, {"status", 500}});
    CHECK(!client.connect());
    client.turnSwitch("rest", {{"path", "/accountService/v2/login"}, {"delay", 60000}});
    CHECK(!client.connect());
    CHECK(client.presses == 0);
    client.turnSwitch("login", {{"answer", "silent"}, {"times", 3}});
    CHECK(client.connect());
    CHECK(client.presses == 1);

    // Whoever hears of a login may begin another at once.
    int logins = 0, ends = 0;
    client.link.model.player.on(AppEvent::PLAYER_RECONNECT, client.owner, [&] {
        if (++logins == 1)
            client.connectionFlow.connect(AuthenticationType::GUEST);
    });
    client.connectionFlow.on(ConnectionFlow::ENDED, client.owner, [&] { ++ends; });
    CHECK(client.connect());
    CHECK(logins == 2);
    CHECK(ends == 2);
    CHECK(client.ask(VPListGamesRequest{false}).isSuccess);
}

TEST_CASE("link: a game session goes on when the player is back within a minute")
{
    const BothManners manners;
    LiveTable table;
    auto& client = table.client;
    client.ask(VPDealRequest{1, 500, {}});
    const auto session = client.link.model.player.session;
    const auto& unfinished = client.link.model.catalogue.byId(1)->incomplete();
    for (const int seconds : {30, 75}) { // the practice server keeps a session for 90
        client.isThere = false;
        client.turnSwitch("link", {{"player", client.link.model.player.userId}, {"do", "close"}});
        client.pass(seconds * 1000);
        CHECK(!client.monitor.isConnected());
        client.isThere = true;
        CHECK(client.until([&] { return client.monitor.isConnected(); }));
        CHECK((client.link.model.player.session == session) == (seconds == 30));
        client.ask(VPListGamesRequest{false});
        REQUIRE(unfinished.size() == 1);
        CHECK(unfinished[0].session == (seconds == 30 || manners.isLiteral ? session : ""));
    }
}

TEST_CASE("link: while the player is asked whether to try again, no late answer shows his cards behind the question")
{
    const ExpectedLog attempts("login attempt"), rest("failed: ");
    LiveTable table;
    auto& client = table.client;
    client.isThere = false;
    client.turnSwitch("rest", {{"path", "/accountService/v2/login"}, {"status", 500}, {"times", 3}});
    client.network.next = LossyNetwork::Fault::Silence;
    client.link.transactionHandler.send(VPDealRequest{1, 500, {}});
    client.pass(60'000);
    CHECK_FALSE(client.link.serverLink.isConnected());
}

TEST_CASE("link: a hand that was dealt is offered, though no answer has ever told of it")
{
    LiveTable table;
    auto& client = table.client;
    const ExpectedLog lost("errorString=ConnectionLost");
    client.turnSwitch("reply", {{"type", VPDealRequest::MESSAGE_TYPE.id}, {"code", "lost"}});
    CHECK_FALSE(client.ask(VPDealRequest{1, 500, {}}).isSuccess);
    CHECK(client.until([&] { return !client.link.model.catalogue.byId(1)->incomplete().empty(); }));
}

TEST_CASE("link: in the background nothing is lost, and the app logs in again by itself when it comes back")
{
    LiveTable table;
    auto& client = table.client;
    client.isThere = false;
    client.window.dispatch(DEACTIVATE);
    client.turnSwitch("link", {{"player", client.link.model.player.userId}, {"do", "close"}});
    client.pass(40 * 60000); // longer than the token lasts
    int answers = 0;
    client.link.transactionHandler.send(
        VPDealRequest{1, 500, {}}, client.owner, [&](const auto& reply) { answers += reply.isSuccess; });
    CHECK(table.losses == 0);
    client.window.dispatch(ACTIVATE);
    CHECK(table.losses == 1); // the loss is found at once, not by a heartbeat
    CHECK(client.until([&] { return answers == 1; }));
    CHECK(table.losses == 1);
}

TEST_CASE("link: the application token is renewed before it ends")
{
    LiveTable table;
    auto& client = table.client;
    const auto first = client.rest.session().applicationToken.text;
    for (int quarter = 0; quarter < 5; ++quarter) {
        client.pass(15 * 60000);
        CHECK(client.rest.applicationTokenLeft() > 30000);
    }
    CHECK(client.rest.session().applicationToken.text != first);
    CHECK(table.losses == 0);
}

TEST_CASE("link: a token that ends at once is replaced, and the next one stays")
{
    LiveTable table;
    auto& client = table.client;
    const auto token = [&] { return client.rest.session().applicationToken.text; };
    TokenRefresh refresh(client.loop, client.rest, client.link.transactionHandler, client.activation, [] {});
    client.rest.setApplicationToken("short", 30'000);
    refresh.schedule();
    REQUIRE(client.until([&] { return token() != "short"; }));
    const auto next = token();
    client.pass(60'000);
    CHECK(token() == next);
}

TEST_CASE("link: a sign-up keeps the guest's account and his hand, a log-out ends all that is under way")
{
    const ExpectedLog given("errorString=ConnectionLost");
    LiveTable table;
    auto& client = table.client;
    auto& player = client.link.model.player;
    std::string answers;
    const auto hand = client.ask(VPDealRequest{1, 500, {}}).gameInstanceId;
    const auto askUnheard = [&] {
        client.network.next = LossyNetwork::Fault::Silence;
        client.link.transactionHandler.send(
            VPGameStateRequest{hand}, client.owner, [&](const auto& reply) { answers += reply.isSuccess ? "found " : "lost "; });
    };
    askUnheard();
    const auto userId = player.userId;
    client.connectionFlow.signUp({"ben@home.example", "Ben", "", "a long password"});
    CHECK(client.comesIn());
    CHECK(answers == "found ");
    CHECK(player.credits() == 99500);
    CHECK(!client.identity.email.empty());
    CHECK(!client.identity.hasGuestAccount());
    CHECK(client.settings.text(Setting::AUTHENTICATION_TYPE) == AuthenticationType::NOLVAR);
    CHECK(client.connect(AuthenticationType::NOLVAR));
    CHECK(player.userId == userId);
    CHECK(player.displayName == "Ben ");

    askUnheard();
    client.monitor.fakeTimeout(); // a reconnect is under way
    client.connectionFlow.logOut();
    client.pass(120'000);
    CHECK(answers == "found lost ");
    CHECK(player.userId == -1);
    CHECK(!client.link.serverLink.isConnected());
}

TEST_CASE("link: developers can look into the connection and give themselves rewards")
{
    LiveTable table;
    auto& client = table.client;
    client.turnSwitch("player", {{"player", client.link.model.player.userId}, {"developer", true}});
    REQUIRE(client.connect());
    const ConnectionCommands commands(client.console, client.device, client.rest, client.link, client.monitor, client.app);
    const auto answerTo = [&](const std::string& line, const std::string& later = {}) {
        client.console.enter("cls");
        client.console.enter(line);
        CHECK(client.until([&] { return client.console.messages().find(later) != std::string::npos; }));
        return client.console.messages();
    };
    CHECK(answerTo("listPermissions") == "Permissions: CanGaffeVideoPoker\n");
    CHECK(answerTo("showCredits") == "Credits: 100000\n");
    CHECK(answerTo("showExternalId") == "External ID: ***\n"); // it is his password
    CHECK(answerTo("showGameLevel 1") == "Game level for 1: 1\n");
    CHECK(answerTo("showGameLevel 99") == "No game found with ID: 99\n");
    CHECK(answerTo("showGameLevelThresholds 1") == "Thresholds for 1: 0, 200\n");
    CHECK(answerTo("requestVpSkinRewardNotification 0") == "Cannot unlock VP skin 0, it's already unlocked.\n");
    answerTo("refreshToken", "timeToLive: ");
    CHECK(answerTo("requestCoinRewardNotification 5000,-5", "Success.").starts_with("Reward request for 5000 credits sent.\n"));
    REQUIRE(client.until([&] { return !client.link.model.notifications.all().empty(); }));
    CHECK(answerTo("listNotifications").starts_with("RewardNotification, state=Open, id="));
    answerTo("redeemReward " + client.link.model.notifications.all()[0].id, "Success!");
    CHECK(answerTo("showCredits") == "Credits: 105000\n");
}

TEST_CASE("link: a sign-up whose answer is lost has succeeded all the same")
{
    const ExpectedLog refused("failed: "), silence("account service does not answer");
    LiveTable table;
    auto& client = table.client;
    const auto userId = client.link.model.player.userId;
    client.turnSwitch("rest", {{"path", "/external/1/0"}, {"delay", 40000}});
    client.connectionFlow.signUp({"ben@home.example", "Ben", "", "a long password"});
    CHECK(client.comesIn());
    CHECK(client.identity.email.empty());
    client.pass(20000);
    CHECK(client.connect());
    CHECK(!client.identity.email.empty());
    CHECK(client.link.model.player.userId == userId);

    // The form may still be there.
    client.connectionFlow.signUp({"ben@office.example", "Ben", "", "a long password"});
    CHECK(client.comesIn());
    CHECK(client.identity.email == "ben@home.example");
    CHECK(client.link.model.player.userId == userId);
}
