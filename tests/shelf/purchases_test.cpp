#include "services/fake_device.h"
#include "shelf/purchases/purchase_controller.h"
#include "testing/logged.h"
#include "testing/test_clock.h"
#include <doctest/doctest.h>

namespace {
using Verdict = VTPurchaseValidationResult;
namespace Type = VTPurchaseValidationType;

std::shared_ptr<const VTProduct> product(const std::string& id, const std::string& locale = {})
{
    return std::make_shared<VTProduct>(VTProduct{id, "Coins", "", "$", 4.5, locale});
}

struct Validator final : IPurchaseValidator {
    explicit Validator(std::string& calls_)
        : calls(calls_)
    {
    }
    std::string& calls;
    std::vector<Verdict> results; // of the next attempts; afterwards the test answers
    Answer waiting;
    VTPurchase asked;
    void validate(const VTPurchase& purchase, Answer done) override
    {
        calls += "validate ";
        asked = purchase;
        if (results.empty()) {
            waiting = std::move(done);
            return;
        }
        const auto result = results.front();
        results.erase(results.begin());
        done(asked, result);
    }
    void answer(Verdict result) { std::exchange(waiting, nullptr)(asked, result); }
};

// An app that sells, with every part that the library asks for.
struct Shop final : IProductProvider, IProductStore {
    std::string calls;
    VTProducts offered, known;
    std::vector<std::function<void(VTProducts)>> waiting; // for what is offered
    bool isOpen = true;
    std::string error, validationType{Type::DIRECT};

    void availableProducts(std::function<void(VTProducts)> done) override { waiting.push_back(std::move(done)); }
    void init(std::function<void(bool)> done) override { done(isOpen); }
    void loadProducts(VTProducts products, std::function<void(VTProducts, VTProducts)> done) override
    {
        VTProducts valid, invalid;
        for (const auto& each : products)
            (std::find(known.begin(), known.end(), each) == known.end() ? invalid : valid).push_back(each);
        done(valid, invalid);
    }
    void purchase(const VTProduct& sold, int quantity, std::function<void(VTPurchase)> done) override
    {
        calls += "buy ";
        VTPurchase purchase{sold.id, quantity, validationType};
        purchase.errorCode = error;
        done(purchase);
    }
    void restorePurchases(std::function<void(Purchases, Purchases, Purchases)> done) override
    {
        done({VTPurchase{"old"}}, {}, {});
    }
    void consumePurchase(const VTPurchase&, std::function<void(bool)> done) override
    {
        calls += "consume ";
        done(false);
    }
    bool isStoreAvailable() const override { return isOpen; }
    const VTProducts& availableProducts() const override { return known; }
    const VTProducts& failedProducts() const override { return known; }

    void offer()
    {
        for (const auto& done : std::exchange(waiting, {}))
            done(offered);
    }

    TestClock clock;
    Loop loop{clock};
    FakeDevice device;
    Validator validator{calls};
    PurchaseController controller{{*this, validator, *this, loop, device}};
};
}

TEST_CASE("shelf: what is bought is validated, and only then consumed")
{
    const struct {
        std::string type, error;
        std::vector<Verdict> results;
        std::string calls;
        bool success;
    } cases[]{
        {std::string(Type::DIRECT), "", {Verdict::Success}, "buy done validate consume ", true},
        {std::string(Type::DIRECT), "", {Verdict::Failed}, "buy done validate ", false},
        {std::string(Type::DIRECT), "", {Verdict::Pending}, "buy done validate ", false},
        {std::string(Type::DIRECT), "7", {}, "buy done ", false},
        {std::string(Type::POLLED), "", {Verdict::Pending, Verdict::Pending, Verdict::Success},
            "buy done validate validate validate consume ", true},
        {std::string(Type::POLLED), "", {Verdict::Success}, "buy done validate consume ", true},
        {std::string(Type::POLLED), "", {Verdict::Pending, Verdict::Failed}, "buy done validate validate ", false},
        {std::string(Type::POLLED), "", {Verdict(5)}, "buy done validate ", false},
        {"by post", "", {}, "buy done ", false},
    };
    const Lifetime owner;
    for (const auto& [type, error, results, calls, success] : cases) {
        std::optional<ExpectedLog> expected;
        if (!success)
            expected.emplace("7" == error ? "Error purchasing product: a" : "due to validation failure: a");
        std::optional<ExpectedLog> strange;
        if (type == "by post" || (!results.empty() && results[0] == Verdict(5)))
            strange.emplace(type == "by post" ? "no validation is called by post" : "Failed to handle validation result: 5");
        Shop shop;
        shop.known = {product("a")};
        shop.validationType = type;
        shop.error = error;
        shop.validator.results = results;
        shop.controller.on(STORE_PURCHASE_COMPLETE, owner, [&] { shop.calls += "done "; });
        std::vector<bool> answers;
        shop.controller.purchase(shop.known[0], 2, [&](bool isBought, const std::optional<VTPurchase>& purchase) {
            answers.push_back(isBought);
            CHECK(purchase->productId == "a");
            CHECK(purchase->quantity == 2);
        });
        for (int i = 0; i < 5; ++i) {
            shop.clock.time += PollingPurchaseValidation::DELAY;
            shop.loop.turn();
        }
        CHECK(answers == std::vector{success});
        CHECK(shop.calls == calls);
    }

    Shop shop;
    shop.known = {product("a")};
    shop.controller.purchase(product("a"), 1, [](bool isBought, const std::optional<VTPurchase>& purchase) {
        CHECK(!isBought);
        CHECK(!purchase);
    });
    CHECK(shop.calls.empty());
    CHECK(&shop.controller.productStore() == &shop);
    shop.isOpen = false;
    CHECK_FALSE(shop.controller.storeAvailable());
}

TEST_CASE("shelf: the shop's locale comes with its first product")
{
    const std::pair<std::string, std::string> cases[]{{"de_CH@currency=CHF", "de_CH"}, {"fr_FR", "fr_FR"}, {"@x", ""}, {"", ""}};
    for (const auto& [locale, found] : cases) {
        Shop shop;
        shop.offered = shop.known = {product("a", locale), product("b", "it_IT")};
        std::optional<bool> isReady;
        shop.controller.init([&](bool success) { isReady = success; });
        shop.offer();
        CHECK(isReady == true);
        CHECK(shop.controller.productService().locales().locale == "en-US");
        CHECK(shop.controller.productService().locales().storeLocale == found);
    }
    Shop closed;
    closed.isOpen = false;
    closed.controller.init([](bool success) { CHECK(!success); });
    CHECK(closed.waiting.empty());
}

TEST_CASE("shelf: products that are asked for twice at once come twice, without those that the shop does not know")
{
    Shop shop;
    shop.known = {product("a")};
    shop.offered = {product("a"), shop.known[0]};
    int answers = 0;
    for (int i = 0; i < 2; ++i)
        shop.controller.loadProducts([&](const VTProducts& available) {
            CHECK(available == shop.known);
            ++answers;
        });
    CHECK(shop.waiting.size() == 1);
    shop.offer();
    CHECK(answers == 2);
    CHECK(shop.known[0]->priceString() == "$4.50");
}

TEST_CASE("shelf: a validation that is asked to pause, to go on or to stop answers once")
{
    std::string calls, answers;
    TestClock clock;
    Loop loop(clock);
    Validator validator(calls);
    const auto pass = [&] {
        clock.time += 1000;
        loop.turn();
    };
    const auto begin = [&](PollingPurchaseValidation& validation) {
        calls.clear();
        answers.clear();
        return validation.start(
            {"a"}, [&](const auto&) { answers += "yes "; }, [&](const auto&) { answers += "no "; });
    };
    PollingPurchaseValidation validation(validator, loop, 1000, 2);

    CHECK(!validation.pause()); // nothing runs, and the next start is not held up
    CHECK(begin(validation));
    CHECK(!begin(validation));
    for (int i = 0; i < 3; ++i) {
        CHECK(answers.empty());
        validator.answer(Verdict::Pending);
        pass();
    }
    CHECK(answers == "no "); // two retries are allowed

    // The answer that comes during a pause leads to no attempt before its end.
    CHECK(begin(validation));
    CHECK(validation.pause());
    CHECK(!validation.pause());
    validator.answer(Verdict::Pending);
    pass();
    CHECK(calls == "validate ");
    CHECK(validation.resume());
    pass();
    CHECK(calls == "validate validate ");
    validator.answer(Verdict::Success);
    CHECK(answers == "yes ");

    const struct {
        bool isPaused, isAnswered, waits;
        std::optional<Verdict> then;
        std::string answers;
    } stops[]{
        {false, false, true, Verdict::Success, "yes "},
        {false, false, true, Verdict::Pending, "no "},
        {false, true, true, Verdict::Success, "yes "}, // by the attempt that was due
        {true, true, true, {}, "no "},
        {true, false, true, Verdict::Success, "yes "},
        {false, false, false, Verdict::Success, ""},
    };
    for (const auto& [isPaused, isAnswered, waits, then, expected] : stops) {
        CHECK(begin(validation));
        if (isPaused)
            validation.pause();
        if (isAnswered)
            validator.answer(Verdict::Pending);
        CHECK(validation.stop(waits));
        CHECK(!validation.stop());
        pass();
        if (then)
            validator.answer(*then);
        pass();
        CHECK(answers == expected);
    }
}
