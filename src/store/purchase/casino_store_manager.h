#pragma once
#include "store/noticed_wait.h"
#include "store/purchase/product_store.h"

// All that has to do with money, for as long as the app runs: it outlives the store's screen and the player's stay.
class CasinoStoreManager final {
public:
    // Stands in the place of a package's id when the player wants a gift card, which has no price yet.
    static constexpr std::string_view GIFT_CARD_ID = "giftCard";

    CasinoStoreManager(Resources& resources, Billing& billing);
    void loggedIn(); // from then on it also asks whether there is a sale, and tells so by Screens::SALE

    // Answers with the packages that can be bought, at the prices that will be asked.
    void loadProducts(std::vector<StoreItem> items, const Lifetime& owner, std::function<void(std::vector<StoreItem>)> done);
    // Carries out one purchase at a time, from the tap until the player reads what has come of it. Another tap meanwhile must not
    // buy anything, so its call is dropped without an answer. The order number may be empty.
    using Done = ProductStore::Done;
    void purchase(const StoreItem& item, const Lifetime& owner, Done done);
    PaidOrders& orders() { return m_products.orders(); }

private:
    struct Purchase {
        Lifetime lifetime;
        std::optional<NoticedWait> wait; // for a gift card's token, or to know whether he has paid
    };
    void buyGiftCard(const Done& done);
    void pollSale();

    Logger m_log{"CasinoStoreManager"};
    Lifetime m_lifetime;
    Resources& m_resources;
    ProductStore m_products;
    std::optional<Purchase> m_purchase; // while it is set, no other purchase begins
    std::optional<Lifetime> m_salePoll; // for the latest question about a sale
    Timer m_nextPoll;
};
