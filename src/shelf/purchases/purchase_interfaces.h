#pragma once
#include "shelf/purchases/purchase_records.h"
#include <functional>

// What an app brings along to sell something. Each callback is called once. Some apps answer inside the call, others later, so
// whoever calls these functions must be ready for both.

// The device's shop.
class IProductStore {
public:
    using Purchases = std::vector<VTPurchase>;

    virtual ~IProductStore() = default;
    virtual void init(std::function<void(bool success)> done) = 0;
    virtual void loadProducts(VTProducts products, std::function<void(VTProducts valid, VTProducts invalid)> done) = 0;
    virtual void purchase(const VTProduct& product, int quantity, std::function<void(VTPurchase)> done) = 0;
    virtual void restorePurchases(std::function<void(Purchases restored, Purchases failed, Purchases cancelled)> done) = 0;
    // Tells the shop that the player has got what he paid for. Until then the shop keeps the purchase open.
    virtual void consumePurchase(const VTPurchase& purchase, std::function<void(bool success)> done) = 0;
    virtual bool isStoreAvailable() const = 0;
    virtual const VTProducts& availableProducts() const = 0;
    virtual const VTProducts& failedProducts() const = 0;
};

// The names of the player's locale, such as "en-US", and of the shop's, such as "en_US".
struct PurchaseLocales {
    std::string locale, storeLocale;
};

// The products that the app offers.
class IProductProvider : public PurchaseLocales {
public:
    virtual ~IProductProvider() = default;
    virtual void availableProducts(std::function<void(VTProducts)> done) = 0;
};

// Whoever knows whether a receipt is true.
class IPurchaseValidator : public PurchaseLocales {
public:
    using Answer = std::function<void(const VTPurchase& purchase, VTPurchaseValidationResult result)>;
    virtual ~IPurchaseValidator() = default;
    virtual void validate(const VTPurchase& purchase, Answer done) = 0;
};

// A provider and a validator in one.
class IProductService {
public:
    virtual ~IProductService() = default;
    virtual void availableProducts(std::function<void(const VTProducts&)> done) = 0;
    virtual void validatePurchase(const VTPurchase& purchase, std::function<void(bool success, const VTPurchase&)> done) = 0;
    virtual PurchaseLocales locales() const = 0;
    virtual void setLocale(const std::string& locale) = 0;
    virtual void setStoreLocale(const std::string& locale) = 0;
};
