#include "store/buyer.h"

namespace {
enum BuyingStep { LookUp, Dialog, Payment, Report, Consumption };
const std::string STEPS[]{
    "/billingService/v1/products", "dialog", "/billingService/v1/buy", "/storeService/v1/orders", "/billingService/v1/consume"};
enum Fault { Fails, AnswerLost, Silent }; // of the service at that step
enum Event { Nothing, Killed, Removed, OtherPlayer, LinkCut, TappedTwice };
// What the player reads in the end. Whoever leaves at that moment may miss that he has not paid.
enum Reading { Thanks, NotPaid, NothingOrNotPaid, NotTried };
const struct Trouble {
    std::string name;
    Fault fault;
    Event event;
    Reading readings[5]; // by step
} TROUBLES[]{
    {"the service fails", Fails, Nothing, {NotPaid, NotTried, NotPaid, Thanks, Thanks}},
    {"its answer is lost", AnswerLost, Nothing, {NotPaid, NotTried, Thanks, Thanks, Thanks}},
    {"the app is killed meanwhile", Silent, Killed, {NothingOrNotPaid, NothingOrNotPaid, Thanks, Thanks, Thanks}},
    {"the app is removed after a failure", Fails, Removed,
        {NothingOrNotPaid, NothingOrNotPaid, NothingOrNotPaid, Thanks, Thanks}},
    {"another player comes meanwhile", Silent, OtherPlayer, {NothingOrNotPaid, Thanks, Thanks, Thanks, Thanks}},
    {"another player comes after a failure", Fails, OtherPlayer, {NothingOrNotPaid, Thanks, NothingOrNotPaid, Thanks, Thanks}},
    {"the link is cut", Silent, LinkCut, {Thanks, Thanks, Thanks, Thanks, Thanks}},
    {"the player taps again", Silent, TappedTwice, {Thanks, Thanks, Thanks, Thanks, NotTried}},
};
constexpr std::int64_t SILENCE = 10'000; // ms that a service takes, by its own clock
constexpr auto THANKS = "Thank you", NOT_PAID = "Purchase not completed";

// A guest, who buys, and somebody else on the same device.
struct TwoPlayers : Buyer {
    TwoPlayers()
    {
        comeIn();
        guest = player().userId;
        item = catalogue().front();
    }
    enum Who { Guest, Friend };
    bool comesIn(Who who)
    {
        return awaits([&] { return player().state() == PlayerState::LoggedIn && (player().userId == guest) == (who == Guest); });
    }
    bool isPaymentOpen() { return person->find("Buy credits"); } // a payment lies above all else until it is answered
    // setPlayer() answers with what he has, and here changes nothing.
    std::int64_t credits(std::int64_t userId) { return world.setPlayer(userId, Json::object())["balance"]; }
    // The shop lists no open purchase as it starts, and the device keeps neither an order nor a thanks.
    bool isSettled()
    {
        std::optional<std::size_t> open;
        services().billing.start("", [&](const auto& purchases) { open = purchases->size(); });
        REQUIRE(awaits([&] { return open.has_value(); }));
        const auto has = [&](std::string_view folder) { return !platform->files().list(Place::Storage, folder).empty(); };
        return *open == 0 && !has("orders") && !has("credited") && !has("thanked");
    }

    // The service of that step has this fault.
    void buyUntil(BuyingStep step, Fault fault)
    {
        readings.clear();
        const LoggedLines log;
        services().screens.dispatch(Screens::STORE);
        REQUIRE(shows("$14.99"));
        // The store has asked for the products, too, unless it was still open. The fault must not meet that question.
        REQUIRE(until([&] { return !log.contain(STEPS[LookUp]) || log.contain(STEPS[LookUp] + ": status"); }));
        platform->pass(400);
        if (step != Dialog && fault == Silent)
            turnSwitch("rest", {{"path", STEPS[step]}, {"delay", SILENCE}});
        else if (step != Dialog)
            turnSwitch("rest", {{"path", STEPS[step]}, {"status", 500}, {"carriedOut", fault == AnswerLost}});
        tapped = person->hold("$14.99");
        platform->release(tapped);
        if (step != LookUp)
            REQUIRE(shows("Buy"));
        if (step > Dialog)
            press("Buy");
        if (step != Dialog)
            REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
        read();
    }
    void suffer(BuyingStep step, Event event)
    {
        const auto goOn = [&] {
            if (step == Dialog)
                press("Buy");
        };
        if (event == Removed)
            REQUIRE(platform->files().remove(Place::Storage, "orders"));
        if (event == Killed || event == Removed) {
            start();
        } else if (event == OtherPlayer) {
            services().screens.dispatch(Screens::LOG_OUT);
            goOn();
            world.moveClock(SILENCE);
            REQUIRE(awaits([&] { return !isPaymentOpen(); }));
            press("No, thanks");
            press("Friends Network");
            REQUIRE(comesIn(Friend));
            friendId = player().userId;
        } else if (event == LinkCut) {
            turnSwitch("link", {{"player", guest}, {"do", "close"}});
            REQUIRE(awaits([&] { return services().link.transactionHandler.isHeld(); }));
            goOn();
        } else if (event == TappedTwice) {
            platform->tap(tapped);
            goOn();
        }
        world.moveClock(SILENCE);
        if (step == LookUp && (event == LinkCut || event == TappedTwice)) // the payment opens only now, since the price came late
            press("Buy");
        if (event == TappedTwice) {
            REQUIRE(awaits([&] { return !isPaymentOpen(); }));
            CHECK(staysAway("Buy credits"));
        }
    }
    void comeBack(Event event)
    {
        if (event == OtherPlayer) {
            platform->pass(1000);
            CHECK_FALSE(person->find(THANKS)); // he has bought nothing
            services().screens.dispatch(Screens::LOG_OUT);
            press(CHOOSE_GUEST);
        }
        if (event == LinkCut) { // the game may come back by itself
            const auto isBack = [&] { return !services().link.transactionHandler.isHeld(); };
            REQUIRE(awaits([&] { return isBack() || (person->find("Try again") && !isPaymentOpen()); }));
            if (!isBack())
                person->press("Try again");
        }
        REQUIRE(comesIn(Guest));
        if (event == Killed) // what was paid after his return is found out later
            playsOn(300s);
    }
    // Notes what he reads now, and closes it, so that the next comes.
    void read()
    {
        for (const std::string_view title : {THANKS, NOT_PAID})
            if (person->find(title)) {
                platform->pass(400);
                platform->back();
                if (!person->find(title)) // otherwise Back has closed what came above it meanwhile
                    readings.emplace_back(title);
            }
        if (person->find("Order received")) {
            platform->pass(400);
            platform->back();
        }
        if (person->find("No, thanks")) // the warning that a guest gets after his purchase
            person->press("No, thanks");
    }
    void check(Reading expected)
    {
        const auto hasRead = [&](std::string_view text) { return readings == std::vector{std::string(text)}; };
        const bool isCertain = expected == Thanks || expected == NotPaid;
        const auto text = expected == Thanks ? THANKS : NOT_PAID;
        CHECK(until([&] {
            read();
            return (!isCertain || hasRead(text)) && isSettled();
        }));
        platform->pass(1000);
        read();
        CHECK((hasRead(text) || (!isCertain && readings.empty())));
    }

    std::int64_t guest = 0, friendId = 0;
    StoreItem item;
    Point tapped; // where he has chosen the package, and may tap again
    std::vector<std::string> readings;
};
}

TEST_CASE_FIXTURE(TwoPlayers,
    "store: whatever happens at any step of a purchase, credits come once, to the one who has paid, and he reads the truth")
{
    const ExpectedLog warnings("WARN "), errors("ERROR ");
    const LoggedLines log(LogLevel::Error);
    auto expected = credits(guest);
    for (const auto step : {LookUp, Dialog, Payment, Report, Consumption})
        for (const auto& trouble : TROUBLES) {
            const auto reading = trouble.readings[step];
            // If the game is removed before the shop has heard of the credits, only a kind service still tells of them.
            const bool isForgotten = world.settings.isLiteral && trouble.event == Removed && step == Consumption;
            if (reading == NotTried || isForgotten)
                continue;
            CAPTURE(STEPS[step]);
            CAPTURE(trouble.name);
            buyUntil(step, trouble.fault);
            suffer(step, trouble.event);
            comeBack(trouble.event);
            check(reading);
            expected += reading == Thanks ? item.count : 0;
            CHECK(credits(guest) == expected);
            CHECK(player().credits() == expected);
        }
    CHECK(credits(friendId) == 100'000);
    CHECK_FALSE(log.contain("the service refuses"));
}
