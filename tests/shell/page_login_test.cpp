#include "testing/logged.h"
#include "testing/started_game.h"

TEST_CASE("shell: in a page nobody chooses an account; while the page is silent the player sees that, and may ask again")
{
    for (const int width : {760, 1400}) {
        StartedGame game({.width = width, .height = 830, .arguments = {"--hosted"}});
        const auto name = "build/pictures/page-connecting-" + std::to_string(width);
        auto& domain = game.platform->hostPage()->functions["getDomainPublic"];
        const auto usual = std::exchange(domain, [](const std::string&) { return "null"; });
        game.start();
        REQUIRE(game.until([&] { return game.person->find("CONNECTING…"); }));
        for (const int time : {100, 300, 2000}) {
            game.platform->pass(time);
            game.platform->picture().save(name + "-" + std::to_string(time) + ".png");
        }
        game.press("Try again");
        game.platform->picture().save(name + "-prompt.png");
        domain = usual;
        game.platform->pass(31'000);
        game.press("Try again");
        REQUIRE(game.until([&] { return game.person->find("MARIA"); }));
        game.platform->pass(100);
        game.platform->picture().save(name + "-in.png");
        CHECK_FALSE(game.person->find("Try again"));
    }
}

TEST_CASE("shell: a page that can log its player in is the portal, even if it knows the social network")
{
    for (const bool isPortal : {false, true}) {
        StartedGame game({.width = 1024, .height = 830, .arguments = {"--hosted"}});
        if (isPortal)
            game.platform->hostPage()->functions["nolvarAPI.login"] = [](const std::string&) { return "null"; };
        game.start();
        CHECK(game.services().app.originId == (isPortal ? OriginId::DIRECT_PORTAL : OriginId::FACEBOOK));
    }
}

TEST_CASE("shell: a page that names another player when the link is back shows that he is being connected")
{
    const ExpectedLog refused("failed: ");
    StartedGame game({.width = 1024, .height = 830, .arguments = {"--hosted"}});
    game.start();
    REQUIRE(game.shows("MARIA"));
    openNetwork(*game.platform->hostPage(), game.world.settings.web.host, "bob");
    game.turnSwitch("rest", {{"path", "/v2/login"}, {"status", 401}});
    game.turnSwitch("rest", {{"path", "/routerService"}, {"delay", 60'000}});
    game.turnSwitch("link", {{"player", game.services().link.model.player.userId}, {"do", "close"}});
    game.press("Try again");
    CHECK(game.shows("CONNECTING…"));
    REQUIRE(game.until([&] { return game.world.hasNoFaultLeft(); }));
    game.world.moveClock(60'000);
    CHECK(game.shows("MARIA"));
    CHECK_FALSE(game.person->find("CONNECTING…"));
}

TEST_CASE("shell: in a page the server may end the link of a player who is away; one press brings him back")
{
    enum { Away, AwayWithHeartbeat, PlayedOn };
    for (const int how : {Away, AwayWithHeartbeat, PlayedOn}) {
        CAPTURE(how);
        StartedGame game({.width = 1024, .height = 830, .arguments = {"--hosted"}});
        game.start();
        REQUIRE(game.shows("MARIA"));
        auto& services = game.services();
        if (how == AwayWithHeartbeat)
            services.console.enter("maintainHeartbeat");
        services.link.serverLink.dispatch(ServerLink::IDLE_WARNING);
        if (how == PlayedOn)
            services.link.transactionHandler.send(VPListGamesRequest{false});
        services.link.serverLink.dispatch(ServerLink::CLOSED);
        const bool isToldAway = how != PlayedOn;
        REQUIRE(game.shows(isToldAway ? "Session ended" : "Try again"));
        game.press(isToldAway ? "OK" : "Try again");
        CHECK(game.until([&] { return services.healthMonitor.isConnected(); }));
    }
}

TEST_CASE("shell: in a page, too, a game server that no longer answers is noticed once the player asks something of it")
{
    StartedGame game({.width = 1024, .height = 830, .arguments = {"--hosted"}});
    game.start();
    REQUIRE(game.shows("MARIA"));
    auto& services = game.services();
    const auto mute = [&] {
        bool isQuiet = false; // no answer is under way any more
        const Lifetime meanwhile;
        services.link.serverLink.on(
            ServerLink::PING_ANSWERED, meanwhile, [&] { isQuiet = !services.link.transactionHandler.isWaiting(); });
        services.link.transactionHandler.send(VPListGamesRequest{false});
        REQUIRE(game.until([&] { return isQuiet; }));
        game.world.turnSwitch("link", {{"player", services.link.model.player.userId}, {"do", "mute"}});
    };
    mute();
    std::optional<HealthMonitor::Loss> loss;
    Lifetime owner;
    services.healthMonitor.on(HealthMonitor::LOST, owner, [&](auto how) { loss = how; });
    game.platform->pass(60'000);
    CHECK_FALSE(loss);
    for (int i = 0; i < 2; ++i) { // the second one gives the server no more time
        services.link.transactionHandler.send(VPListGamesRequest{false});
        CHECK_FALSE(loss);
        game.platform->pass(6000);
    }
    CHECK(loss == HealthMonitor::Loss::Silent);
    CHECK(game.until([&] { return services.healthMonitor.isConnected(); }));

    mute();
    loss.reset();
    services.link.transactionHandler.send(VPListGamesRequest{false});
    for (const bool isSeen : {false, true}) // he looks at another page meanwhile
        game.platform->setActive(isSeen);
    game.platform->pass(15'000);
    CHECK(loss == HealthMonitor::Loss::Silent);
}
