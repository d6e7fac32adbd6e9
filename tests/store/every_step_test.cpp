#include "store/buyer.h"

namespace {
enum Step { LookUp, Dialog, Payment, Report, Consumption };
const std::string STEPS[]{
    "/billingService/v1/products", "dialog", "/billingService/v1/buy", "/storeService/v1/orders", "/billingService/v1/consume"};
enum Trouble { Fails, AnswerLost, Killed, Removed, OtherPlayer, LinkCut, TappedTwice };
const std::string TROUBLES[]{
    "the service fails", "its answer is lost", "killed", "removed", "another player comes", "link cut", "tapped twice"};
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
    std::int64_t credits(std::int64_t userId) { return turnSwitch("player", {{"player", userId}})["balance"]; }
    bool isSettled()
    {
        std::optional<std::size_t> open;
        services().billing.start("", [&](const auto& purchases) { open = purchases->size(); });
        REQUIRE(until([&] { return open.has_value(); }));
        return *open == 0 && platform->files().list(Place::Storage, "orders").empty();
    }

    void goTo(Step step, Trouble trouble)
    {
        Json fault{{"path", STEPS[step]}};
        if (trouble == Fails || trouble == AnswerLost)
            fault.update({{"status", 500}, {"carriedOut", trouble == AnswerLost}});
        else
            fault["delay"] = SILENCE;
        if (step != Dialog)
            turnSwitch("rest", fault);
        buy(item);
        if (step != LookUp)
            REQUIRE(shows("Buy"));
        if (step > Dialog)
            press("Buy");
        if (step != Dialog)
            REQUIRE(until([&] { return turnSwitch("rest", {{"times", 0}})["left"] == 0; }));
    }
    void suffer(Step step, Trouble trouble)
    {
        const auto goOn = [&] {
            if (step == Dialog)
                press("Buy");
        };
        if (trouble == Removed)
            REQUIRE(platform->files().remove(Place::Storage, "orders"));
        if (trouble == Killed || trouble == Removed) {
            start();
        } else if (trouble == OtherPlayer) {
            services().screens.dispatch(Screens::LOG_OUT);
            goOn();
            press("No, thanks");
            press("Friends Network");
            REQUIRE(isIn(false));
            friendId = player().userId;
        } else if (trouble == LinkCut) {
            turnSwitch("link", {{"player", guest}, {"do", "close"}});
            goOn();
        } else if (trouble == TappedTwice) {
            buy(item);
            goOn();
        }
        world.moveClock(SILENCE);
        if (step == LookUp && trouble >= LinkCut) // it asks only now
            press("Buy");
    }
    void comeBack(Trouble trouble)
    {
        if (trouble == OtherPlayer) {
            platform->pass(1000);
            services().screens.dispatch(Screens::LOG_OUT);
            press(ChooseGuest);
        }
        if (trouble == LinkCut)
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

bool isPaid(Step step, Trouble trouble)
{
    const bool isDisturbed = trouble != LinkCut && trouble != TappedTwice;
    switch (step) {
    case LookUp:
        return !isDisturbed;
    case Dialog:
        return !isDisturbed || trouble == OtherPlayer;
    default:
        return step != Payment || trouble != Fails;
    }
}
}

TEST_CASE_FIXTURE(TwoPlayers, "store: whatever happens at any step of a purchase, credits come once, and to the one who has paid")
{
    const ExpectedLog warnings("WARN "), errors("ERROR ");
    auto expected = credits(guest);
    for (const auto step : {LookUp, Dialog, Payment, Report, Consumption})
        for (const auto trouble : {Fails, AnswerLost, Killed, Removed, OtherPlayer, LinkCut, TappedTwice}) {
            if ((step == Dialog && trouble <= AnswerLost) || (step == Consumption && trouble == TappedTwice))
                continue;
            CAPTURE(STEPS[step]);
            CAPTURE(TROUBLES[trouble]);
            goTo(step, trouble);
            suffer(step, trouble);
            comeBack(trouble);
            expected += isPaid(step, trouble) ? item.count : 0;
            CHECK(credits(guest) == expected);
            CHECK(player().credits() == expected);
        }
    CHECK(credits(friendId) == 100'000);
}
