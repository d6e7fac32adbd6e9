#pragma once
#include "platform/device.h"
#include "shelf/purchases/default_product_service.h"

// Takes a purchase from the shop to its validation. Raises STORE_PURCHASE_COMPLETE when the shop has done its part.
class PurchaseController final : public EventDispatcher {
public:
    struct Parts {
        IProductProvider& provider;
        IPurchaseValidator& validator;
        IProductStore& store;
        Loop& loop;
        const Device& device;
    };
    explicit PurchaseController(const Parts& parts, bool findStoreLocale = true)
        : m_store(parts.store)
        , m_device(parts.device)
        , m_findsStoreLocale(findStoreLocale)
        , m_service(parts.provider, parts.validator, parts.loop)
    {
    }
    void init(std::function<void(bool success)> done);
    void loadProducts(std::function<void(const VTProducts& available)> done); // those of the app that the shop can sell
    // `purchase` is missing if the product is not for sale.
    using Bought = std::function<void(bool success, std::optional<VTPurchase> purchase)>;
    void purchase(const std::shared_ptr<const VTProduct>& product, int quantity, Bought done);
    void restorePurchases(std::function<void(
            IProductStore::Purchases restored, IProductStore::Purchases failed, IProductStore::Purchases cancelled)>
            done)
    {
        m_store.restorePurchases(std::move(done));
    }

    bool storeAvailable() const { return m_store.isStoreAvailable(); }
    const VTProducts& availableProducts() const { return m_store.availableProducts(); }
    IProductService& productService() { return m_service; }
    IProductStore& productStore() { return m_store; }

private:
    void findStoreLocale(std::function<void(std::string locale)> done); // empty: none is found
    void validate(const VTPurchase& purchase, Bought done);

    Logger m_log{"com.vanto.store.PurchaseController"};
    Lifetime m_lifetime;
    IProductStore& m_store;
    const Device& m_device;
    const bool m_findsStoreLocale;
    DefaultProductService m_service;
};
