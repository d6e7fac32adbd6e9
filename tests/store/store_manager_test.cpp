#include "controls/drawers.h"
#include "kit/popup_queue.h"
#include "kit/text_keys.h"
#include "testing/logged.h"
#include "testing/started_game.h"
#include <set>

namespace {
constexpr auto PACKAGE = "Starter";

// A guest in the lobby, from where he goes to the store.
struct Shopper : StartedGame {
    Shopper() { comeIn(); }
    void enter(const std::string& command)
    {
        services().consoles.setLevel(ConsoleLevel::System);
        services().console.enter(command);
    }
    bool sees(std::string_view text) { return person->sees(text); }
    bool isAtRest() // nothing of the store is there, nor comes later
    {
        until([tries = 0]() mutable { return ++tries > 60; });
        return !sees(PACKAGE) && services().popups.isEmpty() && services().windows.children().empty();
    }
};
}

TEST_CASE("store: it opens from the header, tells of a sale there, and closes by a tap beside it and by Back")
{
    Shopper shopper;
    for (const bool byBack : {false, true}) {
        shopper.press("BUY");
        CHECK(shopper.shows(PACKAGE));
        byBack ? shopper.platform->back() : shopper.platform->tap({900, 400});
        CHECK(shopper.isAtRest());
    }
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    shopper.platform->back();
    shopper.enter("store open"); // while it still closes
    shopper.platform->pass(400);
    CHECK(shopper.shows(PACKAGE));
    shopper.platform->back();
    CHECK(shopper.isAtRest());
    shopper.turnSwitch("config", {{"sale", true}});
    shopper.platform->setActive(false);
    shopper.platform->setActive(true);
    CHECK(shopper.shows("SALE"));
}

TEST_CASE("store: a banner comes first, and leads to the store by its button and by Back")
{
    Shopper shopper;
    shopper.turnSwitch("config", {{"banner", true}});
    for (const bool byBack : {false, true}) {
        shopper.press("BUY");
        REQUIRE(shopper.shows("OK"));
        CHECK_FALSE(shopper.sees(PACKAGE));
        if (byBack)
            shopper.platform->back();
        else
            shopper.press("OK");
        CHECK(shopper.shows(PACKAGE));
        shopper.platform->back();
        CHECK(shopper.isAtRest());
    }
}

TEST_CASE("store: it opens without packages, too, since the player may have a code")
{
    Shopper shopper;
    shopper.turnSwitch("config", {{"packages", false}});
    shopper.press("BUY");
    shopper.press("Promo code");
    CHECK(shopper.shows("Enter your code."));
}

TEST_CASE("store: whenever it is closed while it opens, or its player leaves, nothing of it comes later")
{
    Shopper shopper;
    shopper.turnSwitch("config", {{"banner", true}});
    for (int moment = 0; moment < 24; ++moment) {
        CAPTURE(moment);
        shopper.enter("store open");
        for (int i = 0; i < moment; ++i) {
            shopper.platform->pass(20);
            shopper.platform->waitFor([] { return false; }, 4);
        }
        shopper.enter("store close");
        CHECK(shopper.isAtRest());
    }
    shopper.enter("store open");
    REQUIRE(shopper.shows("OK"));
    shopper.services().screens.dispatch(Screens::LOG_OUT);
    CHECK(shopper.shows(CHOOSE_GUEST));
    CHECK(shopper.services().popups.isEmpty());
}

TEST_CASE("store: a service that fails or is silent never keeps the player waiting without a way out")
{
    const ExpectedLog warnings("WARN "), failures("[StoreManager]"), noProducts("unable to load App Store product list!");
    const struct {
        std::string path;
        int status, delay, times;
        const char* text;
    } cases[]{
        {"/storeService/v1/store/3", 500, 0, 99, "The store is closed"},
        {"/storeService/v1/store/3", 500, 0, 3, PACKAGE},
        {"control_theme", 500, 0, 99, "The store is closed"},
        {"control_theme", 500, 0, 3, PACKAGE}, // the first attempt asks three times for it
        {"/billingService/v1/products", 500, 0, 99, PACKAGE}, // as on a device without an account
        {"/storeService/v1/store/3", 0, 20'000, 3, "One moment"},
        {"OnStoreOpen", 500, 0, 3, PACKAGE},
        {"OnStoreOpen", 0, 20'000, 3, PACKAGE},
    };
    for (const auto& trouble : cases) {
        CAPTURE(trouble.path);
        CAPTURE(trouble.status);
        Shopper shopper;
        shopper.turnSwitch(
            "rest", {{"path", trouble.path}, {"status", trouble.status}, {"delay", trouble.delay}, {"times", trouble.times}});
        shopper.press("BUY");
        CHECK(shopper.shows(trouble.text));
        shopper.platform->back();
        CHECK(shopper.isAtRest());
    }
}

TEST_CASE("store: whoever is back after a lost link reads that the store still opens")
{
    Shopper shopper;
    shopper.turnSwitch("rest", {{"path", "/storeService/v1/store/3"}, {"delay", 20'000}});
    shopper.enter("store open");
    REQUIRE(shopper.shows("The store is opening."));
    shopper.turnSwitch("link", {{"player", shopper.services().link.model.player.userId}, {"do", "close"}});
    shopper.press("Try again");
    CHECK(shopper.shows("The store is opening."));
}

TEST_CASE("store: while the game has lost its link, nobody reads that the store is closed")
{
    const ExpectedLog warnings("WARN "), failures("Store service error");
    Shopper shopper;
    shopper.turnSwitch("rest", {{"path", "/storeService/v1/store/3"}, {"status", 500}, {"times", 8}});
    shopper.enter("store open");
    REQUIRE(shopper.shows("The store is opening."));
    shopper.turnSwitch("link", {{"player", shopper.services().link.model.player.userId}, {"do", "close"}});
    REQUIRE(shopper.shows("Try again"));
    CHECK_FALSE(shopper.world.hasNoFaultLeft()); // what still opens the store does not cover that
    REQUIRE(shopper.until([&] { return shopper.world.hasNoFaultLeft(); }));
    shopper.press("Try again");
    CHECK(shopper.shows(PACKAGE));
    CHECK_FALSE(shopper.person->find("The store is closed"));
}

TEST_CASE("store: after a long loss of the link nobody finds a store open that he has asked for before")
{
    const ExpectedLog warnings("WARN "), failures("Store service error");
    Shopper shopper;
    shopper.turnSwitch("rest", {{"path", "/storeService/v1/store/3"}, {"status", 500}, {"times", 45}}); // for a minute
    shopper.enter("store open");
    shopper.turnSwitch("link", {{"player", shopper.services().link.model.player.userId}, {"do", "close"}});
    shopper.until([tries = 0]() mutable { return ++tries > 1500; });
    shopper.press("Try again");
    CHECK(shopper.isAtRest());
}

TEST_CASE("store: once open, it stays open when the device's shop fails, and no late banner covers it")
{
    const ExpectedLog failed("unable to load App Store product list!"), fault("This service is out of order");
    Shopper shopper;
    shopper.turnSwitch("config", {{"banner", true}});
    shopper.turnSwitch("rest", {{"path", "OnStoreOpen"}, {"delay", 20'000}});
    shopper.turnSwitch("rest", {{"path", "/billingService/v1/products"}, {"status", 500}, {"delay", 20'000}});
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    REQUIRE(shopper.until([&] { return shopper.world.hasNoFaultLeft(); }));
    const LoggedLines log;
    shopper.world.moveClock(20'000);
    REQUIRE(shopper.until([&] { return log.contain("unable to load"); }));
    shopper.until([tries = 0]() mutable { return ++tries > 60; }); // the banner has come, too
    CHECK(shopper.sees(PACKAGE));
    CHECK_FALSE(shopper.sees("OK"));
}

TEST_CASE("store: a tap on a package counts although the device's shop answers during it, if the prices stay as they are")
{
    Shopper shopper;
    shopper.turnSwitch("rest", {{"path", "/billingService/v1/products"}, {"delay", 20'000}});
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    const auto place = shopper.person->hold("$1.99");
    shopper.world.moveClock(20'000);
    shopper.until([tries = 0]() mutable { return ++tries > 60; });
    shopper.platform->release(place);
    CHECK(shopper.shows("Buy"));
}

TEST_CASE("store: a promo code brings its reward, or the player hears that it is refused, or that nobody knows")
{
    const ExpectedLog refusal("[StoreManager] Promo code refused");
    const ExpectedLog lost("Error redeeming promo code"), fault("This service is out of order");
    Shopper shopper;
    const struct {
        std::string code;
        int fault; // the status that comes in place of the service's answer
        std::set<std::string> texts;
    } cases[]{
        {"nonsense", 0, {"you’ve used it before."}},
        {"nonsense", 404, {"you’ve used it before."}},
        {"practice ", 500, {"A gift from the house", "If you get a gift, it has worked. If not, please try again later."}},
        {"practice", 200, {"If you get a gift, it has worked. If not, please try again later."}},
    };
    for (const auto& each : cases) {
        CAPTURE(each.code);
        if (each.fault)
            shopper.turnSwitch(
                "rest", {{"path", "redeemPromoCodes"}, {"status", each.fault}, {"carriedOut", true}, {"delay", 20'000}});
        shopper.press("BUY");
        shopper.press("Promo code");
        shopper.platform->pass(400);
        shopper.platform->type(each.code);
        shopper.press("Submit");
        if (each.fault) {
            CHECK(shopper.shows("We are checking your code."));
            REQUIRE(shopper.until([&] { return shopper.world.hasNoFaultLeft(); }));
            for (int i = 0; i < 2; ++i) { // he closes this notice, and the store
                shopper.platform->back();
                shopper.platform->pass(400);
            }
            shopper.world.moveClock(20'000);
        }
        std::set<std::string> read;
        CHECK(shopper.until([&] {
            for (const auto& text : each.texts)
                if (shopper.person->find(text) && read.insert(text).second) {
                    shopper.platform->pass(400);
                    shopper.platform->back();
                }
            return read == each.texts;
        }));
        CHECK(shopper.until([&] { return shopper.services().popups.isEmpty(); }));
        if (!each.fault)
            shopper.platform->back();
        shopper.platform->pass(400);
    }
}

TEST_CASE("store: the answer to one promo code leaves the notice that the next one is still checked")
{
    const ExpectedLog refusal("[StoreManager] Promo code refused");
    Shopper shopper;
    shopper.press("BUY");
    const auto submit = [&](int delay) {
        shopper.turnSwitch("rest", {{"path", "redeemPromoCodes"}, {"delay", delay}});
        shopper.press("Promo code");
        shopper.platform->pass(400);
        shopper.platform->type("nonsense");
        shopper.press("Submit");
        REQUIRE(shopper.shows("We are checking your code."));
        REQUIRE(shopper.until([&] { return shopper.world.hasNoFaultLeft(); }));
    };
    submit(20'000);
    shopper.platform->back();
    submit(40'000);
    const LoggedLines log;
    shopper.world.moveClock(20'000);
    REQUIRE(shopper.until([&] { return log.contain("Promo code refused"); }));
    CHECK(shopper.sees("We are checking your code."));
}

TEST_CASE(
    "store: a tap on a package leads to the payment; then the store closes, the credits are there, and a guest hears of the risk")
{
    const ExpectedLog cancelled("Cancelled purchase");
    Shopper shopper;
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    shopper.platform->pass(400);
    shopper.turnSwitch("rest", {{"path", "/orders/"}, {"delay", 20'000}});
    for (const std::string answer : {"Cancel", "Buy"}) {
        const auto row = shopper.person->hold("$1.99");
        shopper.platform->release(row);
        shopper.platform->tap(row); // twice
        shopper.press(answer);
        shopper.platform->pass(400);
        CHECK(shopper.until([&] { return !shopper.person->find("Buy credits"); })); // the shop takes its real time
    }
    REQUIRE(shopper.shows("Your credits arrive as soon as the payment is confirmed."));
    REQUIRE(shopper.until([&] { return shopper.world.hasNoFaultLeft(); }));
    shopper.world.moveClock(20'000);
    REQUIRE(shopper.shows("Thank you")); // in place of that
    REQUIRE(shopper.shows("Keep what you have won"));
    CHECK(shopper.person->find("Thank you")); // above it
    CHECK(shopper.services().link.model.player.credits() == 100'000 + 500'000);
    shopper.platform->back();
    CHECK(shopper.shows("Keep what you have won"));
    shopper.platform->pass(400);
    shopper.press("No, thanks");
    shopper.platform->pass(400);
    REQUIRE(shopper.sees(PACKAGE)); // he has read that his credits take their time, and may be choosing again
    auto thanks = shopper.services().popups.hold();
    auto& stage = shopper.services().stage;
    const auto& drawers = *firstOf<Drawers>(stage);
    shopper.press("$1.99");
    shopper.press("Buy");
    REQUIRE(shopper.until([&] { return !drawers.isAnyOpen(); }));
    CHECK_FALSE(stage.takesKey(*drawers.content(), KeyCode::SPACE));
    shopper.platform->pass(400);
    CHECK(stage.takesKey(*drawers.content(), KeyCode::SPACE));
    thanks.reset();
    CHECK(shopper.shows("Thank you"));
    CHECK(shopper.until([&] { return !shopper.person->find(PACKAGE); }));
}

TEST_CASE("store: who has bought again meanwhile does not take the end of his first purchase for that of the second")
{
    const ExpectedLog fault("This service is out of order"), unclear("Nobody knows whether this was purchased");
    Shopper shopper;
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    shopper.platform->pass(400);
    shopper.turnSwitch("rest", {{"path", "/buy"}, {"status", 500}});
    shopper.turnSwitch("rest", {{"path", "/purchases"}, {"delay", 20'000}});
    shopper.turnSwitch("payment", {{"status", "PENDING"}}); // so the shop still holds the second purchase of the same package
    for (const auto* title : {"Payment not confirmed yet", "Order received"}) {
        shopper.press("$1.99");
        shopper.press("Buy");
        REQUIRE(shopper.shows(title));
        shopper.platform->back();
        shopper.platform->pass(400);
    }
    shopper.world.moveClock(20'000);
    CHECK(shopper.shows("Your earlier payment, which wasn’t confirmed, did not go through. You were not charged for it."));
}

TEST_CASE("store: a double tap on a price pays nothing")
{
    Shopper shopper;
    shopper.press("BUY");
    REQUIRE(shopper.shows(PACKAGE));
    shopper.platform->pass(400);
    const auto place = shopper.person->hold("$1.99");
    shopper.platform->release(place);
    REQUIRE(shopper.platform->waitFor([&] { return shopper.person->find("Buy"); }));
    shopper.platform->tap(place);
    shopper.until([tries = 0]() mutable { return ++tries > 60; });
    CHECK(shopper.person->find("Buy")); // he is still asked
}
