#include "practice/store/rows.h"
#include "testing/logged.h"
#include "testing/started_game.h"

TEST_CASE("shell: a gift is announced as it comes, and again with the next login if it was not taken")
{
    StartedGame game;
    game.comeIn();
    auto& services = game.app->services();
    game.give({{"credits", 50000}});
    CHECK(game.shows("A gift from the house"));
    services.screens.dispatch(Screens::LOG_OUT);
    CHECK(services.popups.isEmpty());
    game.press("No, thanks");
    game.platform->pass(400);
    game.press(CHOOSE_GUEST);
    REQUIRE(game.shows("A gift from the house"));
    game.platform->pass(500);
    game.platform->back();
    CHECK(game.shows("$1,500"));
    CHECK(game.until([&] { return services.popups.isEmpty(); }));
}

TEST_CASE(
    "shell: the account service knows where push messages reach each player; a touched one brings its gift, if need be later")
{
    StartedGame game;
    auto& pushes = game.platform->device().pushes;
    game.world.settings.promoCode = "GIFT";
    game.world.restartServer();
    pushes.message = R"({"gameId": 999, "pid": "GIFT"})";
    const LoggedLines log(LogLevel::Info);
    game.start();
    {
        const ExpectedLog failed("Error redeeming promo code"), fault("This service is out of order");
        game.turnSwitch("rest", {{"path", "redeemPromoCodes"}, {"status", 500}});
        game.press(CHOOSE_GUEST);
        pushes.dispatch(PUSH_TOKEN, "token one");
        game.press("OK");
        REQUIRE(game.until([&] { return log.contain("Error redeeming promo code"); }));
    }
    CHECK(game.shows("A gift from the house"));
    CHECK(game.until([&] { return log.contain("onTokenStored OK"); }));
    CHECK(log.contain("Deep linked game ID not found: 999"));
    {
        const ExpectedLog refusal("Promo code refused");
        game.start(); // by the same push message
        CHECK(game.until([&] { return log.contain("Promo code refused"); }));
        CHECK_FALSE(game.person->sees("you’ve used it before."));
    }
    {
        const ExpectedLog refusal("Error redeeming promo code"), fault("This service is out of order");
        game.turnSwitch("rest", {{"path", "redeemPromoCodes"}, {"status", 404}, {"times", 100}});
        game.start();
        CHECK(game.until([&] { return game.app->services().launched.promoCode.empty(); })); // it is not asked again
    }

    game.world.server.reset(); // it keeps its file to itself
    practice::Database data(game.world.settings.dataFile);
    const auto device = data.one<practice::DeviceRow>("token = 'token one'");
    REQUIRE(device);
    CHECK(device->user == game.app->services().link.model.player.userId);
}

TEST_CASE("shell: rewards are granted as their popups close, even when the app has ended before")
{
    StartedGame game;
    game.comeIn();
    {
        const LoggedLines log;
        game.give({{"credits", 50000}, {"isPurchase", true}});
        CHECK(game.until([&] { return log.contain("Notification updated, success: true"); })); // a purchase asks for nothing
    }
    const auto isQuiet = [&] { return game.until([&] { return game.app->services().popups.isEmpty(); }); };
    game.give({{"theme", 2}});
    REQUIRE(game.shows("The table theme PEACOCK is now yours."));
    game.start();
    REQUIRE(game.shows("The table theme PEACOCK is now yours."));
    auto& services = game.app->services();
    const auto hasLoaded = [&](const ImageFile& file) {
        const bool isThere = game.until([&] { return services.assets.findTexture(file.name) != nullptr; });
        game.platform->pass(400);
        game.platform->picture().save("build/pictures/loaded-" + file.name + ".png");
        return isThere;
    };
    CHECK(services.link.model.notifications.all().size() == 1);
    CHECK(hasLoaded(services.artFiles.themePicture(2)));
    game.platform->back();
    REQUIRE(isQuiet());
    CHECK(services.link.model.player.vpSkins() == std::vector{0, 1, 2});

    services.link.model.friends = {{{.userId = 7, .externalId = "1007", .accountTypeId = AccountTypeId::FACEBOOK}}};
    game.give({{"credits", 50000}, {"friend", 7}});
    REQUIRE(game.shows("Thank you for bringing good company to the table."));
    CHECK(hasLoaded(services.artFiles.portrait("1007")));
    game.platform->back();
    CHECK(game.shows("$1,500"));
}

TEST_CASE("shell: no gift stands between the player and his way back after a lost link, and none is lost or comes twice")
{
    StartedGame game;
    game.comeIn();
    auto& services = game.app->services();
    const auto user = services.link.model.player.userId;
    game.give({{"credits", 50000}});
    REQUIRE(game.shows("A gift from the house"));
    game.turnSwitch("reply", {{"type", 19}, {"code", "lost"}});
    const ExpectedLog lost("RedeemReward failed! error=, errorString=ConnectionLost"); // it was granted before
    game.platform->back();
    game.press("Try again");
    CHECK(game.shows("$1,500"));
    CHECK(services.popups.isEmpty());

    game.give({{"credits", 50000}});
    REQUIRE(game.shows("A gift from the house"));
    game.turnSwitch("link", {{"player", user}, {"do", "close"}});
    REQUIRE(game.until([&] { return !services.healthMonitor.isConnected(); }));
    game.platform->back();
    game.press("Try again");
    REQUIRE(game.shows("A gift from the house"));
    game.platform->back();
    CHECK(game.shows("$2,000"));
    CHECK(game.until([&] { return services.popups.isEmpty(); }));
}
