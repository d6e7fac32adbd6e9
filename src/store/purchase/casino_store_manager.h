#pragma once
#include "services/store_records.h"
#include <functional>

enum class PurchaseStatus {
    Completed, // the credits are there
    Failed,
    Cancelled, // by the player
    Initiated // paid, but the service takes its time. The end is told later
};

// All that has to do with money, for as long as the app runs: it outlives the store's screen and the player's stay.
class CasinoStoreManager {
public:
    // Stands in the place of a package's id when the player wants a gift card, which has no price yet.
    static constexpr std::string_view GIFT_CARD_ID = "giftCard";

    virtual ~CasinoStoreManager() = default;
    // Answers with the packages that can be bought, at the prices that will be asked.
    virtual void loadProducts(
        std::vector<StoreItem> items, const Lifetime& owner, std::function<void(std::vector<StoreItem>)> done)
        = 0;
    // One at a time, from the tap until the first answer: another one is not even begun. The order number may be empty.
    using Done = std::function<void(PurchaseStatus status, const std::string& orderNumber)>;
    virtual void purchase(const StoreItem& item, const Lifetime& owner, Done done) = 0;
};
