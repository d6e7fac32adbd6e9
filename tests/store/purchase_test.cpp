#include "store/buyer.h"
#include "store/purchase/practice_billing.h"

using enum PurchaseStatus;

TEST_CASE_FIXTURE(Buyer, "store: what is bought is credited, can be bought again, and leaves no secret in the log")
{
    const LoggedLines log;
    comeIn();
    const auto item = catalogue().front();
    for (int i = 1; i <= 2; ++i) {
        pay(item);
        CHECK(hears(std::vector(std::size_t(i), Completed)));
        CHECK(until([&] { return player().credits() == 100'000 + i * item.count; }));
        CHECK(shows("$120K")); // he is thanked for them
        platform->back();
        CHECK(until([&] { return platform->files().list(Place::Storage, "orders").empty(); })); // else it is not sold again
    }
    CHECK_FALSE(orderNumber.empty());
    const auto buyer = platform->files().read(Place::Storage, "practice-buyer").value();
    CHECK(log.contain("\"receiptSignature\":\"***\""));
    for (const auto& line : log.lines)
        for (const auto& secret : {item.purchaseToken, buyer, orderNumber + "\\\""}) // the last stands in the receipt
            CHECK(line.find(secret) == line.npos);
}

TEST_CASE_FIXTURE(Buyer, "store: while the service takes its time or refuses, the player hears it, and may go on buying")
{
    comeIn();
    const auto items = catalogue();
    turnSwitch("rest", {{"path", "/orders/"}, {"delay", 60'000}});
    pay(items[0]);
    CHECK(hears({Initiated}));
    REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
    buy(items[1]);
    CHECK(shows("Buy"));
    world.moveClock(60'000);
    CHECK(hears({Initiated, Completed}));
    buy(items[2]); // does nothing, since the second purchase is not over
    press("Buy"); // so he pays for the second one
    CHECK(hears({Initiated, Completed, Completed}));
    CHECK(staysAway("Buy"));

    answers.clear();
    turnSwitch("payment", {{"status", "PENDING"}});
    turnSwitch("rest", {{"path", "/orders/"}, {"status", 200}}); // so the first answer is not that of the service
    pay(items[0]);
    CHECK(hears({Initiated}));
    playsOn(60s);
    CHECK(hears({Initiated}));
    playsOn(60s);
    CHECK(hears({Initiated, Completed}));

    answers.clear();
    turnSwitch("payment", {{"status", "DECLINED"}});
    const ExpectedLog refusal("the service refuses order");
    pay(items[0]);
    CHECK(hears({Refused}));
    const auto text = "Order " + orderNumber + " was refused, so it brings no credits. You get your money back automatically.";
    CHECK(until([&] { return person->find(text) || (platform->back(), false); })); // it comes after the thanks for the others
    pay(items[1]);
    CHECK(hears({Refused, Completed}));
}

TEST_CASE_FIXTURE(Buyer, "store: who pays in cash, days later, can buy on meanwhile, and has his credits once he has paid")
{
    constexpr auto Day = 24 * 3600'000LL;
    comeIn();
    const auto items = catalogue();
    turnSwitch("cash", {{"delay", Day}});
    pay(items[0]);
    CHECK(hears({Initiated}));
    pay(items[1]);
    CHECK(hears({Initiated, Completed}));
    CHECK(shows("$50K")); // he is thanked for each package
    world.moveClock(Day);
    start();
    CHECK(until([&] { return player().credits() == 100'000 + items[0].count + items[1].count; }));
    CHECK(shows("$120K"));
}

TEST_CASE_FIXTURE(Buyer, "store: whose order reaches the service only after the money was given back reads that")
{
    const ExpectedLog fault("This service is out of order"), refusal("the service refuses order");
    comeIn();
    turnSwitch("rest", {{"path", "/orders/"}, {"status", 500}});
    pay(catalogue().front());
    CHECK(hears({Initiated}));
    world.moveClock(4 * 24 * 3600'000LL);
    start();
    CHECK(shows("You get your money back automatically."));
}

TEST_CASE_FIXTURE(Buyer, "store: whoever has his credits is thanked, though the answer was lost, and a refused order is refunded")
{
    const ExpectedLog fault("This service is out of order"), refusal("the service refuses order");
    enum Meanwhile { PlaysOn, LogsInAgain, Restarts };
    const struct {
        std::size_t package; // after the thanks he can buy the same again
        std::string refusal; // none: the service gives the credits
        bool isAnswerLost; // the first one
        Meanwhile meanwhile; // before he reads anything
    } cases[]{
        {1, "INVALID_RECIEPT", false, PlaysOn},
        {2, "INVALID_RECIEPT", false, Restarts},
        {3, "DECLINED", true, PlaysOn},
        {0, "", true, PlaysOn},
        {0, "", true, LogsInAgain},
        {0, "", true, Restarts},
    };
    const LoggedLines log(LogLevel::Info);
    comeIn();
    auto credits = player().credits();
    for (const auto& each : cases) {
        CAPTURE(each.refusal);
        CAPTURE(each.meanwhile);
        const auto item = catalogue()[each.package];
        credits += each.refusal.empty() ? item.count : 0;
        turnSwitch("payment", {{"status", each.refusal}, {"times", each.refusal.empty() ? 0 : 9}});
        if (each.isAnswerLost)
            turnSwitch("rest", {{"path", "/orders/"}, {"status", 500}, {"carriedOut", true}});
        const auto unread = each.meanwhile == Restarts ? services().popups.hold() : nullptr;
        answers.clear();
        pay(item);
        REQUIRE(hears({each.isAnswerLost ? Initiated : Refused}));
        if (each.meanwhile == LogsInAgain) {
            services().screens.dispatch(Screens::LOG_OUT);
            press("No, thanks");
            press(CHOOSE_GUEST);
        } else if (each.meanwhile == Restarts) {
            start();
        }
        CHECK(shows(each.refusal.empty() ? "Enjoy your credits." : "You get your money back automatically."));
        CHECK(player().credits() == credits);
        if (!each.refusal.empty()) // all refused orders come first
            CHECK_FALSE(log.contain("purchase has been consumed"));
        platform->back();
    }
}

TEST_CASE_FIXTURE(
    Buyer, "store: once the buyer is thanked, others on the device can buy the same, also if the shop hears late of it")
{
    const ExpectedLog fault("This service is out of order");
    comeIn();
    turnSwitch("rest", {{"path", "/consume"}, {"status", 500}});
    pay(catalogue().front());
    CHECK(shows("Enjoy your credits."));
    services().screens.dispatch(Screens::LOG_OUT);
    start();
    press("Friends Network");
    REQUIRE(awaits([&] { return player().state() == PlayerState::LoggedIn; }));
    answers.clear();
    pay(catalogue().front());
    CHECK(hears({Completed}));
}

TEST_CASE_FIXTURE(Buyer, "store: the shop gives the money back for a refused order, and the player reads once that it does")
{
    const ExpectedLog refusal("the service refuses order"), unclear("Nobody knows whether this was purchased");
    const ExpectedLog held("has been bought and not consumed yet");
    const auto isHeld = [&] { return !platform->files().list(Place::Storage, "refused").empty(); };
    comeIn();
    payPending();
    turnSwitch("payment", {{"status", "DECLINED"}}); // while the game is closed
    start();
    CHECK(shows("You get your money back automatically."));
    CHECK(isHeld());

    start();
    answers.clear();
    REQUIRE(awaits([&] { return player().state() == PlayerState::LoggedIn; }));
    const LoggedLines log;
    pay(catalogue().front());
    CHECK(hears({Checking, UnsettledRefused}));
    CHECK_FALSE(person->find("You get your money back automatically."));
    CHECK_FALSE(log.contain("inform services of new purchase"));
    CHECK_FALSE(log.contain("purchase has been consumed"));

    world.moveClock(600'000); // by then the shop has given the money back
    start();
    REQUIRE(awaits([&] { return player().state() == PlayerState::LoggedIn; }));
    pay(catalogue().front());
    CHECK(hears({Checking, UnsettledRefused, Completed}));
    CHECK(until([&] { return player().credits() == 100'000 + catalogue().front().count; }));
    CHECK_FALSE(isHeld());
}

TEST_CASE_FIXTURE(Buyer, "store: who has his credits can buy the same again, though the device's shop has not heard of them yet")
{
    comeIn();
    const PossibleLog fault("This service is out of order");
    for (const int status : {500, 200}) { // 200: the answer is not that of the shop
        CAPTURE(status);
        turnSwitch("rest", {{"path", "/consume"}, {"status", status}});
        const LoggedLines log(LogLevel::Info);
        answers.clear();
        for (int i = 1; i <= 2; ++i) {
            pay(catalogue().front());
            CHECK(hears(std::vector(std::size_t(i), Completed)));
            REQUIRE(awaits([&] { return log.contain("purchase has been consumed:false"); }));
        }
    }
}

TEST_CASE_FIXTURE(Buyer, "store: what another player of the device has paid for waits for him, and others read that")
{
    comeIn();
    payPending(9);
    services().screens.dispatch(Screens::LOG_OUT);
    press("No, thanks");
    press("Friends Network");
    REQUIRE(awaits([&] { return player().state() == PlayerState::LoggedIn; }));
    const ExpectedLog unclear("Nobody knows whether this was purchased"), held("has been bought and not consumed yet");
    pay(catalogue().front());
    CHECK(hears({Initiated, Checking, UnsettledOther}));
}

TEST_CASE_FIXTURE(Buyer, "store: while a purchase is prepared he reads that he has to wait, and can call it off")
{
    comeIn();
    const ExpectedLog cancelled("Cancelled purchase");
    StoreItem giftCard;
    giftCard.uuid.value = CasinoStoreManager::GIFT_CARD_ID;
    const struct {
        std::string path;
        StoreItem item;
    } cases[]{{"/products", catalogue().front()}, {"/giftcard/", giftCard}};
    for (const auto& step : cases) {
        CAPTURE(step.path);
        answers.clear();
        turnSwitch("rest", {{"path", step.path}, {"delay", 20'000}});
        buy(step.item);
        CHECK(shows("We are getting your purchase ready."));
        REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
        platform->back();
        CHECK(hears({Cancelled}));
        world.moveClock(20'000);
        CHECK(staysAway("Buy"));
    }
}

TEST_CASE_FIXTURE(Buyer, "store: of two windows only one thanks for an order")
{
    comeIn();
    payPending();
    CasinoStoreManager other(services().resources, services().billing);
    int thanks = 0;
    other.orders().on(PaidOrders::DECIDED, owner, [&](const PaidOrders::Decided&) { ++thanks; });
    playsOn(60s);
    CHECK(hears({Initiated, Completed}));
    CHECK(shows("$120K"));
    const LoggedLines log;
    other.loggedIn();
    CHECK(awaits([&] { return log.contain("OrderResponse successful"); }));
    CHECK(thanks == 0);
}

TEST_CASE_FIXTURE(Buyer, "store: who has paid does not read that he has not, though another window has settled it meanwhile")
{
    comeIn();
    const ExpectedLog fault("This service is out of order"), unclear("Nobody knows whether this was purchased");
    turnSwitch("rest", {{"path", "/buy"}, {"status", 500}, {"carriedOut", true}});
    turnSwitch("rest", {{"path", "/purchases"}, {"delay", 10'000}});
    pay(catalogue().front());
    REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
    PracticeBilling shop(services().resources, services().dialogs);
    CasinoStoreManager other(services().resources, shop);
    other.orders().on(PaidOrders::DECIDED, owner, [&](const auto& order) { other.orders().setRead(order.number); });
    const LoggedLines log;
    other.loggedIn();
    REQUIRE(awaits([&] { return log.contain("purchase has been consumed:true"); }));
    world.moveClock(10'000);
    CHECK(hears({Checking, Completed}));
}

TEST_CASE_FIXTURE(Buyer, "store: who comes back to the game waits anew before he hears that his credits take their time")
{
    comeIn();
    turnSwitch("rest", {{"path", "/orders/"}, {"delay", 60'000}});
    pay(catalogue().front());
    REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
    platform->setActive(false);
    platform->pass(10'000);
    platform->setActive(true);
    platform->pass(2000);
    CHECK(answers.empty());
    platform->pass(1100);
    CHECK(answers == std::vector{Initiated});
}

TEST_CASE_FIXTURE(
    Buyer, "store: it opens, and a paid order goes out, though the services do not know the player's token any more")
{
    comeIn();
    const auto item = catalogue().front();
    setPlayer({{"forward", 3600}});
    pay(item);
    CHECK(hears({Completed}));
    playsOn(60s);
    setPlayer({{"forward", 3600}});
    CHECK(catalogue().size() == 4);
}

TEST_CASE_FIXTURE(Buyer, "store: the device's shop has the last word on what there is, and at which price")
{
    comeIn();
    std::optional<std::vector<StoreItem>> products;
    const auto load = [&] {
        products.reset();
        services().purchases.loadProducts(catalogue(), owner, [&](std::vector<StoreItem> items) { products = std::move(items); });
        REQUIRE(until([&] { return products.has_value(); }));
    };
    turnSwitch("config", {{"odd", true}});
    {
        const ExpectedLog price("Item: id: highroller, price: 10.99 does not match store price: 9.99");
        const ExpectedLog unknown("found invalid product in AppStore:credits_penthousevpkvb");
        load();
    }
    std::vector<double> prices;
    for (const auto& item : *products)
        prices.push_back(item.price);
    CHECK(prices == std::vector{14.99, 9.99, 3.99, 1.99});

    const ExpectedLog fault("This service is out of order"), failed("unable to load App Store product list!");
    turnSwitch("rest", {{"path", "/products"}, {"status", 500}});
    load();
    CHECK(products->empty());
}

TEST_CASE_FIXTURE(Buyer, "store: nothing is paid without a product and a token, nor for a gift card whose player has left")
{
    comeIn();
    StoreItem giftCard;
    giftCard.uuid.value = CasinoStoreManager::GIFT_CARD_ID;
    buy(giftCard);
    CHECK(shows("$50,000\nThese credits cost $9.99. You’re playing for practice, so you won’t be charged."));
    press("Buy");
    CHECK(hears({Completed}));
    CHECK(until([&] { return player().credits() == 100'000 + 5'000'000; }));
    CHECK(shows("$50K")); // he is thanked for them

    const ExpectedLog refused("purchase initiation failed for item");
    for (const auto field : {&StoreItem::purchaseToken, &StoreItem::platformProductID}) {
        auto item = catalogue().front();
        (item.*field).clear();
        answers.clear();
        buy(item);
        CHECK(hears({Failed}));
    }
    turnSwitch("rest", {{"path", "/giftcard/"}, {"delay", 1000}});
    buy(giftCard);
    REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
    services().screens.dispatch(Screens::LOG_OUT);
    world.moveClock(1000);
    CHECK(staysAway("Buy"));
}

TEST_CASE_FIXTURE(Buyer, "store: a sale is known after each login, every five minutes, and not looked for in the background")
{
    start();
    std::vector<bool> sales;
    services().screens.on(Screens::SALE, owner, [&](bool isOn) { sales.push_back(isOn); });
    press(CHOOSE_GUEST);
    press("OK");
    CHECK(platform->waitFor([&] { return sales == std::vector{false}; }));
    turnSwitch("config", {{"sale", true}});
    playsOn(299s);
    CHECK(sales.size() == 1);
    CHECK(until([&] { return sales == std::vector{false, true}; }));
    platform->setActive(false);
    const LoggedLines log(LogLevel::Info);
    platform->pass(300'000);
    CHECK_FALSE(log.contain("Polling sale status"));
    platform->setActive(true);
    CHECK(awaits([&] { return sales.size() == 3; }));

    const ExpectedLog unknown("unable to determine current sale state");
    turnSwitch("rest", {{"path", "/saleStatus"}, {"status", 200}}); // an answer without content
    platform->setActive(false);
    platform->setActive(true);
    CHECK(awaits([&] { return log.contain("unable to determine"); }));
    CHECK(sales.size() == 3);
    CHECK_FALSE(log.contain("initialized OK")); // though the shop was asked again: this is logged once a run
}
