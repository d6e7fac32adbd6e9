#include "store/buyer.h"

using enum PurchaseStatus;

namespace {
// Keeps back the answers of a device's shop until the test passes them on. Those to buy() lack the request.
struct SlowShop final : Billing {
    explicit SlowShop(Billing& real_)
        : real(real_)
    {
    }
    void start(const std::string& key, std::function<void(Result<std::vector<Purchase>>)> done) override
    {
        real.start(key, done);
    }
    void lookUp(std::vector<std::string>, std::function<void(Result<std::vector<Product>>)>) override { }
    void buy(const std::string& product, const std::string& request, std::function<void(Outcome, const Purchase&)> done) override
    {
        real.buy(product, request, [this, done](Outcome, Purchase purchase) {
            purchase.request.clear();
            tellBought = [=](Outcome told) { done(told, purchase); };
        });
    }
    void consume(const Purchase& purchase, std::function<void(Result<>)> done) override
    {
        real.consume(purchase, [this, done](const Result<>& result) { tellConsumed = [=] { done(result); }; });
    }
    Billing& real;
    std::function<void(Outcome)> tellBought;
    std::function<void()> tellConsumed;
};
}

TEST_CASE_FIXTURE(Buyer, "store: who has paid hears it, even if his purchase is consumed before the shop answers")
{
    comeIn();
    const ExpectedLog unclear("Nobody knows whether this was purchased");
    for (const auto outcome : {Billing::Outcome::Bought, Billing::Outcome::Unclear}) {
        SlowShop shop(services().billing);
        CasinoStoreManager store(services().resources, shop);
        answers.clear();
        store.purchase(catalogue().front(), owner, [&](PurchaseStatus status, const std::string&) { answers.push_back(status); });
        press("Buy");
        REQUIRE(until([&] { return bool(shop.tellBought); }));
        store.loggedIn();
        REQUIRE(until([&] { return bool(shop.tellConsumed); }));
        shop.tellConsumed();
        shop.tellBought(outcome);
        CHECK(until([&] { return !answers.empty() && answers.back() == Completed; }));
    }
}
