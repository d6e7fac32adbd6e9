#include "shelf/purchases/default_product_service.h"

void DefaultProductService::availableProducts(std::function<void(const VTProducts&)> done)
{
    m_waiting.push_back(std::move(done));
    if (m_waiting.size() == 1)
        m_provider.availableProducts(m_lifetime.bind([this](const VTProducts& products) {
            for (const auto& waiting : std::exchange(m_waiting, {}))
                waiting(products);
        }));
}

void DefaultProductService::validatePurchase(
    const VTPurchase& purchase, std::function<void(bool success, const VTPurchase&)> done)
{
    if (purchase.validationType == VTPurchaseValidationType::DIRECT)
        return m_validator.validate(
            purchase, [done = std::move(done)](const VTPurchase& answer, VTPurchaseValidationResult result) {
                done(result == VTPurchaseValidationResult::Success, answer);
            });
    if (purchase.validationType != VTPurchaseValidationType::POLLED) {
        m_log.error("no validation is called {type}", {{"type", purchase.validationType}});
        return done(false, purchase);
    }
    const auto validation = m_polled.emplace(m_polled.end(), m_validator, m_loop);
    const auto settled = [this, validation, done = std::move(done)](bool success) {
        return [=, this](const VTPurchase& answer) {
            m_polled.erase(validation); // this function outlives the validation
            done(success, answer);
        };
    };
    validation->start(purchase, settled(true), settled(false));
}

PurchaseLocales DefaultProductService::locales() const
{
    return {m_provider.locale.empty() ? m_validator.locale : m_provider.locale,
        m_provider.storeLocale.empty() ? m_validator.storeLocale : m_provider.storeLocale};
}
