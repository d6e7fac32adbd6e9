#include "store/buyer.h"
#include "store/purchase/practice_billing.h"

using enum PurchaseStatus;

TEST_CASE_FIXTURE(Buyer, "store: a paid order is credited at the next start, even if the device's shop is out of order then")
{
    comeIn();
    const ExpectedLog fault("This service is out of order");
    turnSwitch("rest", {{"path", "/orders/"}, {"status", 500}});
    pay(catalogue().front());
    CHECK(hears({Initiated}));
    turnSwitch("rest", {{"path", "/billingService"}, {"status", 500}, {"times", 2}});
    world.moveClock(24 * 3600'000LL);
    start();
    CHECK(until([&] { return player().credits() > 100'000; }));
    CHECK(shows("Thank you"));
}

TEST_CASE_FIXTURE(Buyer, "store: an order whose number was kept wrong is settled by the one that the device's shop tells")
{
    comeIn();
    payPending();
    auto& files = platform->files();
    const auto path = "orders/" + files.list(Place::Storage, "orders").at(0).name;
    auto kept = files.read(Place::Storage, path).value();
    kept.insert(kept.find('\n', kept.find('\n') + 1) + 1, "wrong"); // the number is the third line
    REQUIRE(files.write(Place::Storage, path, kept));

    const PossibleLog unknown("There is no such purchase"); // depends on which answer comes first
    start();
    CHECK(shows("$120K"));
    CHECK(awaits([&] { return files.list(Place::Storage, "orders").empty() && files.list(Place::Storage, "thanked").empty(); }));
}

TEST_CASE_FIXTURE(Buyer, "store: who cannot keep on his device what proves a purchase is not asked to pay")
{
    const ExpectedLog refusal("A buyer is known by a secret");
    REQUIRE(platform->files().write(Place::Storage, "practice-buyer/in the way", ""));
    comeIn();
    buy(catalogue().front());
    CHECK(hears({Unkept}));

    REQUIRE(platform->files().remove(Place::Storage, "practice-buyer"));
    platform->setStorageKept(false);
    buy(catalogue().front());
    CHECK(hears({Unkept, Unkept}));
}

TEST_CASE_FIXTURE(Buyer, "store: who may have paid reads that nobody knows, until the shop can be asked; then he has his credits")
{
    comeIn();
    const ExpectedLog fault("This service is out of order"), refusal("has been bought and not consumed yet");
    const ExpectedLog unclear("Nobody knows whether this was purchased");
    const auto item = catalogue().front();
    turnSwitch("rest", {{"path", "/buy"}, {"status", 500}, {"carriedOut", true}});
    turnSwitch("rest", {{"path", "/purchases"}, {"delay", 600'000}});
    pay(item);
    CHECK(hears({Checking}));
    buy(item); // the first one is not over
    CHECK(staysAway("Buy"));
    playsOn(13s);
    CHECK(answers.size() == 1);
    CHECK(hears({Checking, Unknown}));
    pay(item); // he does not believe it
    CHECK(hears({Checking, Unknown, Checking, Unsettled, Completed}));
    CHECK(until([&] { return player().credits() == 100'000 + item.count; }));
}

TEST_CASE_FIXTURE(Buyer, "store: what was paid without an answer is found, however often the shop is out of order")
{
    comeIn();
    const ExpectedLog fault("This service is out of order"), unclear("Nobody knows whether this was purchased");
    turnSwitch("rest", {{"path", "/buy"}, {"status", 500}, {"carriedOut", true}});
    turnSwitch("rest", {{"path", "/purchases"}, {"status", 500}, {"times", 3}});
    pay(catalogue().front());
    CHECK(hears({Checking}));
    start();
    CHECK(shows("Thank you"));
}

TEST_CASE_FIXTURE(Buyer, "store: an answer that tells nothing of purchases does not mean that he has not paid")
{
    comeIn();
    const ExpectedLog fault("This service is out of order"), unclear("Nobody knows whether this was purchased");
    const ExpectedLog empty("the answer lists no purchases");
    turnSwitch("rest", {{"path", "/buy"}, {"status", 500}, {"carriedOut", true}});
    turnSwitch("rest", {{"path", "/purchases"}, {"status", 200}});
    pay(catalogue().front());
    CHECK(hears({Checking, Completed}));
}

TEST_CASE("store: a purchase that was begun before its request told the credits still belongs to its player")
{
    const PurchaseRequest request{7, 42, 1, "a token", 500'000};
    const auto now = PurchaseRequest::unpack(request.packed()), before = PurchaseRequest::unpack("7 42 1 a token");
    REQUIRE((now && before));
    for (const auto* each : {&*now, &*before})
        CHECK(std::tuple(each->number, each->userId, each->accountTypeId, each->packageToken) == std::tuple(7, 42, 1, "a token"));
    CHECK(now->credits == 500'000);
    CHECK(before->credits == 0);
    CHECK_FALSE(PurchaseRequest::unpack("nonsense"));
}

TEST_CASE_FIXTURE(Buyer, "store: a payment that takes too long is given up, and is not carried out later")
{
    comeIn();
    const ExpectedLog unclear("Nobody knows whether this was purchased");
    const auto item = catalogue().front();
    turnSwitch("rest", {{"path", "/buy"}, {"delay", 60'000}});
    pay(item);
    CHECK(hears({Checking, Failed}));
    world.moveClock(60'000);
    pay(item); // else it would be sold already
    CHECK(hears({Checking, Failed, Completed}));
}

TEST_CASE_FIXTURE(Buyer, "store: the shop may end during a payment")
{
    comeIn();
    turnSwitch("rest", {{"path", "/buy"}, {"delay", 60'000}});
    std::optional<PracticeBilling> shop(std::in_place, services().resources, services().dialogs);
    bool isAnswered = false;
    shop->buy("credits_startervpkvb", "any", [&](Billing::Outcome, const Billing::Purchase&) { isAnswered = true; });
    press("Buy");
    REQUIRE(until([&] { return world.hasNoFaultLeft(); }));
    shop.reset();
    platform->pass(20'000);
    CHECK_FALSE(isAnswered);
}
