#pragma once
#include "store/store_customer.h"
#include "testing/logged.h"
#include "testing/started_game.h"
#include <chrono>

using namespace std::chrono_literals;

// A player who knows what he wants: the store's screen has its own tests.
struct Buyer : BothManners, StartedGame {
    std::vector<StoreItem> catalogue()
    {
        std::optional<Catalogue> reply;
        const CatalogueQuestion question{services().app.applicationId(), storeCustomer(services().resources), ""};
        services().rest.find<Catalogue>(
            question, owner, [&](const Result<Catalogue>& answer) { reply = answer.value_or(Catalogue()); });
        REQUIRE(until([&] { return reply.has_value(); }));
        return reply->items;
    }
    void buy(const StoreItem& item)
    {
        services().purchases.purchase(item, owner, [this](PurchaseStatus status, const std::string& order) {
            answers.push_back(status);
            orderNumber = order;
        });
    }
    void pay(const StoreItem& item)
    {
        buy(item);
        press("Buy");
    }
    // His order is received, and stays undecided for so many questions.
    void payPending(int times = 1)
    {
        turnSwitch("payment", {{"status", "PENDING"}, {"times", times}});
        pay(catalogue().front());
        REQUIRE(hears({PurchaseStatus::Initiated}));
    }
    // The game's clock goes with the real one, so that a slow machine is no slow service.
    bool awaits(const std::function<bool()>& done)
    {
        for (int i = 0; i < 15'000 && !platform->waitFor(done, 20); ++i)
            platform->pass(20);
        return done();
    }
    bool hears(const std::vector<PurchaseStatus>& expected)
    {
        awaits([&] { return answers.size() >= expected.size(); });
        return answers == expected;
    }
    // Moves the game's clock at once, but waits for the game server to answer the heartbeat that comes every four seconds.
    void playsOn(std::chrono::seconds time)
    {
        const Lifetime meanwhile;
        bool isAnswered = false;
        services().link.serverLink.on(ServerLink::PING_ANSWERED, meanwhile, [&] { isAnswered = true; });
        for (auto left = time; left > 0s; left -= 4s) {
            isAnswered = false;
            platform->pass(std::min(left, 4s) / 1ms);
            if (left >= 4s)
                platform->waitFor([&] { return isAnswered; }, 2000);
        }
    }
    bool staysAway(std::string_view text) // also when all that is under way has come
    {
        platform->waitFor([] { return false; }, 300);
        return !person->sees(text);
    }
    Player& player() { return services().link.model.player; }

    Lifetime owner;
    std::vector<PurchaseStatus> answers;
    std::string orderNumber; // of the last answer
};
