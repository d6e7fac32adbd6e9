#pragma once
#include "store/purchase/paid_orders.h"

enum class PurchaseStatus {
    Completed, // the credits are there
    Failed,
    Cancelled, // by the player
    Initiated // paid, but the service takes its time. The end is told later
};

// The device's shop as a store of packages: the products go by other names there, and have prices of their own.
class ProductStore {
public:
    ProductStore(Resources& resources, Billing& billing);
    void loggedIn(); // brings what the player has paid earlier on its way

    // Answers with the packages that can be bought, at the prices that will be asked.
    void loadProducts(std::vector<StoreItem> items, std::function<void(std::vector<StoreItem>)> done);
    using Done = std::function<void(PurchaseStatus status, const std::string& orderNumber)>;
    void purchase(const StoreItem& item, const Done& done);

private:
    std::string productId(const StoreItem& item) const;
    void setUp();
    bool takePrice(StoreItem& item, const std::vector<Billing::Product>& products) const;
    void ended(Billing::Outcome outcome, const Billing::Purchase& purchase, const Done& done);
    void paid(const Billing::Purchase& purchase, const Done& done);

    Logger m_log{"MobileProductStore"};
    Lifetime m_lifetime;
    Resources& m_resources;
    Billing& m_billing;
    PaidOrders m_orders;
    bool m_isSetUp = false; // or about to be
};
