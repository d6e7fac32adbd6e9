#include "shelf/purchases/purchase_controller.h"

void PurchaseController::init(std::function<void(bool success)> done)
{
    m_store.init(m_lifetime.bind([this, done = std::move(done)](bool success) {
        if (!success)
            return done(false);
        const auto locale = m_device.locale();
        m_service.setLocale(locale);
        m_log.debug("Set Device Locale To: {locale}", {{"locale", locale}});
        if (!m_findsStoreLocale) {
            m_service.setStoreLocale(locale);
            return done(true);
        }
        findStoreLocale([this, done](const std::string& found) {
            if (!found.empty()) {
                m_service.setStoreLocale(found);
                m_log.debug("Store Locale Set To: {locale}", {{"locale", found}});
            }
            done(true);
        });
    }));
}

// Only the shop's data about a product tell the shop's locale, as in "en_US@currency=USD".
void PurchaseController::findStoreLocale(std::function<void(std::string locale)> done)
{
    m_service.availableProducts([this, done = std::move(done)](const VTProducts& products) {
        if (products.empty())
            return done("");
        m_store.loadProducts({products.front()}, m_lifetime.bind([done](const VTProducts& valid, const VTProducts&) {
            const auto locale = valid.empty() ? "" : valid.front()->locale;
            done(locale.substr(0, locale.find('@')));
        }));
    });
}

void PurchaseController::loadProducts(std::function<void(const VTProducts& available)> done)
{
    m_service.availableProducts([this, done = std::move(done)](const VTProducts& products) {
        m_store.loadProducts(products, [done](const VTProducts& valid, const VTProducts&) { done(valid); });
    });
}

void PurchaseController::purchase(const std::shared_ptr<const VTProduct>& product, int quantity, Bought done)
{
    const auto& available = m_store.availableProducts();
    if (std::find(available.begin(), available.end(), product) == available.end()) {
        m_log.debug("Product: {product} is not available for purchase.", {{"product", product ? product->text() : "nothing"}});
        return done(false, {});
    }
    m_log.debug("Executing Purchase for: {id}", {{"id", product->id}});
    m_store.purchase(*product, quantity, m_lifetime.bind([this, done = std::move(done)](const VTPurchase& purchase) {
        dispatch(STORE_PURCHASE_COMPLETE, purchase);
        if (!purchase.hasError())
            return validate(purchase, done);
        m_log.error("Error purchasing product: {id} - error: {error} - errorCode: {errorCode}",
            {{"id", purchase.productId}, {"error", purchase.error}, {"errorCode", purchase.errorCode}});
        done(false, purchase);
    }));
}

// Only a valid purchase is consumed: the shop keeps any other, and nothing that was paid for is lost. A valid purchase has
// succeeded, even if the shop cannot consume it.
void PurchaseController::validate(const VTPurchase& purchase, Bought done)
{
    m_log.debug("Starting Validation for Product: {id}", {{"id", purchase.productId}});
    m_service.validatePurchase(purchase, m_lifetime.bind([this, done = std::move(done)](bool success, const VTPurchase& answer) {
        if (success)
            return m_store.consumePurchase(answer, [done, answer](bool) { done(true, answer); });
        m_log.error(
            "Error - Failed to purcahse product due to validation failure: {id} - error: {error} - errorCode: {errorCode}",
            {{"id", answer.productId}, {"error", answer.error}, {"errorCode", answer.errorCode}});
        done(false, answer);
    }));
}
