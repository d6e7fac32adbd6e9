#include "store/buyer.h"

namespace {
enum BuyingStep { LookUp, Dialog, Payment, Report, Consumption };
const std::string STEPS[]{
    "/billingService/v1/products", "dialog", "/billingService/v1/buy", "/storeService/v1/orders", "/billingService/v1/consume"};
enum Fault { Fails, AnswerLost, Silent }; // of the service at that step
enum Event { Nothing, Killed, Removed, OtherPlayer, LinkCut, TappedTwice };
const struct Trouble {
    std::string name;
    Fault fault;
    Event event;
} TROUBLES[]{
    {"the service fails", Fails, Nothing},
    {"its answer is lost", AnswerLost, Nothing},
    {"the app is killed meanwhile", Silent, Killed},
    {"the app is removed after a failure", Fails, Removed},
    {"another player comes meanwhile", Silent, OtherPlayer},
    {"another player comes after a failure", Fails, OtherPlayer},
    {"the link is cut", Silent, LinkCut},
    {"the player taps again", Silent, TappedTwice},
};
constexpr std::int64_t SILENCE = 10'000; // ms that a service takes, by its own clock

// A guest, who buys, and somebody else on the same device.
struct TwoPlayers : Buyer {
    TwoPlayers()
    {
        comeIn();
        guest = player().userId;
        item = catalogue().front();
    }
    bool isIn(bool isGuest)
    {
        return until([&] { return player().state() == PlayerState::LoggedIn && (player().userId == guest) == isGuest; });
    }
    std::int64_t credits(std::int64_t userId) { return world.setPlayer(userId, Json::object())["balance"]; }
    bool isSettled()
    {
        std::optional<std::size_t> open;
        services().billing.start("", [&](const auto& purchases) { open = purchases->size(); });
        REQUIRE(until([&] { return open.has_value(); }));
        return *open == 0 && platform->files().list(Place::Storage, "orders").empty();
    }

    void goTo(BuyingStep step, Fault fault)
    {
        if (step != Dialog && fault == Silent)
            turnSwitch("rest", {{"path", STEPS[step]}, {"delay", SILENCE}});
        else if (step != Dialog)
            turnSwitch("rest", {{"path", STEPS[step]}, {"status", 500}, {"carriedOut", fault == AnswerLost}});
        buy(item);
        if (step != LookUp)
            REQUIRE(shows("Buy"));
        if (step > Dialog)
            press("Buy");
        if (step != Dialog)
            REQUIRE(until([&] { return turnSwitch("rest", {{"times", 0}})["left"] == 0; }));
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
            press("No, thanks");
            press("Friends Network");
            REQUIRE(isIn(false));
            friendId = player().userId;
        } else if (event == LinkCut) {
            turnSwitch("link", {{"player", guest}, {"do", "close"}});
            goOn();
        } else if (event == TappedTwice) {
            buy(item);
            goOn();
        }
        world.moveClock(SILENCE);
        if (step == LookUp && event >= LinkCut) // it asks only now
            press("Buy");
        if (event == TappedTwice)
            CHECK(staysAway("Buy"));
    }
    void comeBack(Event event)
    {
        if (event == OtherPlayer) {
            platform->pass(1000);
            services().screens.dispatch(Screens::LOG_OUT);
            press(ChooseGuest);
        }
        if (event == LinkCut)
            press("Try again");
        REQUIRE(isIn(true));
        if (!isSettled())
            start();
        REQUIRE(isIn(true));
        REQUIRE(until([&] { return isSettled(); }));
    }

    std::int64_t guest = 0, friendId = 0;
    StoreItem item;
};

bool isPaid(BuyingStep step, const Trouble& trouble)
{
    const bool endsThere = trouble.event == Nothing || trouble.event == Killed || trouble.event == Removed; // the purchase
    switch (step) {
    case LookUp: // whoever has left is not asked any more
        return !endsThere && trouble.event != OtherPlayer;
    case Dialog:
        return !endsThere;
    default:
        return step != Payment || trouble.fault != Fails;
    }
}
}

TEST_CASE_FIXTURE(TwoPlayers, "store: whatever happens at any step of a purchase, credits come once, and to the one who has paid")
{
    const ExpectedLog warnings("WARN "), errors("ERROR ");
    const LoggedLines log(LogLevel::Error);
    auto expected = credits(guest);
    for (const auto step : {LookUp, Dialog, Payment, Report, Consumption})
        for (const auto& trouble : TROUBLES) {
            if ((step == Dialog && trouble.event == Nothing) || (step == Consumption && trouble.event == TappedTwice))
                continue;
            CAPTURE(STEPS[step]);
            CAPTURE(trouble.name);
            goTo(step, trouble.fault);
            suffer(step, trouble.event);
            comeBack(trouble.event);
            expected += isPaid(step, trouble) ? item.count : 0;
            CHECK(credits(guest) == expected);
            CHECK(player().credits() == expected);
        }
    CHECK(credits(friendId) == 100'000);
    CHECK_FALSE(log.contain("the service refuses"));
}
