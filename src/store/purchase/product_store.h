#pragma once
#include "store/purchase/paid_orders.h"
#include "store/purchase/patience.h"

enum class PurchaseStatus {
    // How a purchase ends. The player hears of the first two by PaidOrders::DECIDED, as for each paid order.
    Completed, // the credits are there
    Refused, // there will be no credits, and the shop gives the money back
    Failed, // the player has not paid
    EarlierFailed, // the player has not paid for a purchase that was Unknown
    Unkept, // the player was not asked to pay, since this device could lose his purchase
    Cancelled, // by the player
    // The player has not paid, since the same package was bought on this device before, and that earlier purchase
    Unsettled, // waits for its credits
    UnsettledOther, // belongs to another player
    UnsettledRefused, // brings no credits, and the money is not given back yet; comes with the order number of that purchase
    // On the way
    Checking, // nobody knows yet whether the player has paid, and the shop is asked
    Unknown, // the shop takes its time with the answer
    Initiated // the payment or the service takes its time
};
// For the log, in the same order.
inline constexpr std::string_view PURCHASE_STATUS_NAMES[]{"completed", "refused", "failed", "earlier one failed",
    "cannot be kept", "canceled", "earlier one unsettled", "earlier one of another player", "earlier one refused", "checking",
    "unknown", "initiated"};

// The device's shop as a store of packages: the products go by other names there, and have prices of their own.
class ProductStore {
public:
    ProductStore(Resources& resources, Billing& billing);
    void loggedIn(); // goes on with what the player has paid earlier
    PaidOrders& orders() { return m_orders; }

    // Answers with the packages that can be bought, at the prices that will be asked.
    void loadProducts(std::vector<StoreItem> items, std::function<void(std::vector<StoreItem>)> done);
    using Done = std::function<void(PurchaseStatus status, const std::string& orderNumber)>;
    void purchase(const StoreItem& item, const Done& done); // tells how it goes, up to its end

private:
    struct Unclear { // a purchase of which nobody knows yet whether it is paid
        std::string product, request;
        Done done;
        std::unique_ptr<Patience> patience; // when it is over, he has read that nobody knows, and may have bought again
    };
    std::string productId(const StoreItem& item) const;
    void askShop(); // which purchases it still holds
    void take(const std::vector<Billing::Purchase>& purchases);
    void tellOfEarlier(const Billing::Purchase& earlier, const Done& done);
    bool takePrice(StoreItem& item, const std::vector<Billing::Product>& products) const;
    void answered(Billing::Outcome outcome, const Billing::Purchase& purchase, const std::string& request, const Done& done);
    void paid(const Billing::Purchase& purchase, const Done& done);

    Logger m_log{"MobileProductStore"};
    Lifetime m_lifetime;
    Resources& m_resources;
    Billing& m_billing;
    PaidOrders m_orders;
    std::vector<Unclear> m_unclear;
    std::optional<Lifetime> m_question; // for the latest question to the shop
    bool m_hasAnswer = false; // to the latest question
    bool m_isInitialized = false; // the shop has answered once
    Timer m_nextQuestion;
};
