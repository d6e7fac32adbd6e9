#pragma once
#include "shelf/purchases/polling_purchase_validation.h"
#include <list>

class DefaultProductService final : public IProductService {
public:
    DefaultProductService(IProductProvider& provider, IPurchaseValidator& validator, Loop& loop)
        : m_provider(provider)
        , m_validator(validator)
        , m_loop(loop)
    {
    }
    // While the provider is busy, further callers wait for the same products.
    void availableProducts(std::function<void(const VTProducts&)> done) override;
    void validatePurchase(const VTPurchase& purchase, std::function<void(bool success, const VTPurchase&)> done) override;
    PurchaseLocales locales() const override;
    void setLocale(const std::string& locale) override { m_provider.locale = m_validator.locale = locale; }
    void setStoreLocale(const std::string& locale) override { m_provider.storeLocale = m_validator.storeLocale = locale; }

private:
    Logger m_log{"DefaultProductService"};
    Lifetime m_lifetime;
    IProductProvider& m_provider;
    IPurchaseValidator& m_validator;
    Loop& m_loop;
    std::vector<std::function<void(const VTProducts&)>> m_waiting; // for products
    std::list<PollingPurchaseValidation> m_polled; // until each is settled
};
