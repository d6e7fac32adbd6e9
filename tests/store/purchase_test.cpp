#include "testing/logged.h"
#include "testing/started_game.h"

namespace {
// A player who knows what he wants: the store's screen has its own tests.
struct Buyer : StartedGame {
    std::vector<StoreItem> catalogue()
    {
        std::optional<Catalogue> reply;
        const CatalogueQuestion question{services().app.applicationId(), services().store.customer(), ""};
        services().rest.find<Catalogue>(
            question, owner, [&](const Result<Catalogue>& answer) { reply = answer.value_or(Catalogue()); });
        REQUIRE(until([&] { return reply.has_value(); }));
        return reply->items;
    }
    void buy(const StoreItem& item)
    {
        services().store.purchase(item, owner, [this](PurchaseStatus status, const std::string& order) {
            answers.push_back(status);
            orderNumber = order;
        });
    }
    std::int64_t credits() { return services().link.model.player.credits(); }

    Lifetime owner;
    std::vector<PurchaseStatus> answers;
    std::string orderNumber;
};
}

TEST_CASE_FIXTURE(Buyer, "store: what is bought is credited, and can be bought again")
{
    comeIn();
    const auto item = catalogue().front();
    for (int i = 1; i <= 2; ++i) {
        buy(item);
        press("Buy");
        REQUIRE(until([&] { return !answers.empty(); }));
        CHECK(answers == std::vector{PurchaseStatus::Completed});
        CHECK(until([&] { return credits() == 100'000 + i * item.count; }));
        answers.clear();
        platform->pass(100);
    }
}
