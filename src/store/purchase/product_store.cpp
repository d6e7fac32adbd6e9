#include "store/purchase/product_store.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/config.h"

namespace {
constexpr std::int64_t PATIENCE = 3000; // ms that the player waits for his credits before he hears that he has paid
}

ProductStore::ProductStore(Resources& resources, Billing& billing)
    : m_resources(resources)
    , m_billing(billing)
    , m_orders(resources, billing)
{
}

void ProductStore::loggedIn()
{
    if (!m_isSetUp)
        setUp();
    m_orders.report();
}

void ProductStore::setUp()
{
    m_isSetUp = true;
    m_billing.start(
        m_resources.config.current().billingKey, m_lifetime.bind([this](const Result<std::vector<Billing::Purchase>>& purchases) {
            m_isSetUp = purchases.has_value();
            if (!purchases)
                return m_log.error("Product store failed to initialize: {reason}", {{"reason", purchases.error()}});
            m_log.info("CasinoStoreManager initialized OK");
            for (const auto& purchase : *purchases)
                m_orders.add(purchase);
        }));
}

std::string ProductStore::productId(const StoreItem& item) const
{
    return item.platformProductID + "vp" + m_resources.app.edition;
}

void ProductStore::loadProducts(std::vector<StoreItem> items, std::function<void(std::vector<StoreItem>)> done)
{
    m_log.info("load products from external provider");
    std::vector<std::string> products;
    for (const auto& item : items)
        products.push_back(productId(item));
    m_billing.lookUp(std::move(products),
        m_lifetime.bind(
            [this, items = std::move(items), done = std::move(done)](const Result<std::vector<Billing::Product>>& known) {
                if (!known)
                    m_log.error("unable to load App Store product list!");
                std::vector<StoreItem> valid;
                for (auto item : items)
                    if (known && takePrice(item, *known))
                        valid.push_back(std::move(item));
                done(std::move(valid));
            }));
}

bool ProductStore::takePrice(StoreItem& item, const std::vector<Billing::Product>& products) const
{
    const auto product = std::find_if(
        products.begin(), products.end(), [id = productId(item)](const Billing::Product& product) { return product.id == id; });
    if (product == products.end()) {
        m_log.error("found invalid product in AppStore:{id}", {{"id", productId(item)}});
        return false;
    }
    if (item.price != product->price)
        m_log.error("Item: id: {id}, price: {price} does not match store price: {storePrice}",
            {{"id", item.uuid.value}, {"price", item.price}, {"storePrice", product->price}});
    item.price = product->price;
    return true;
}

void ProductStore::purchase(const StoreItem& item, const Done& done)
{
    const auto& player = m_resources.model.player;
    auto& platform = m_resources.platform;
    const auto product = productId(item);
    if (item.platformProductID.empty() || item.purchaseToken.empty() || player.userId < 0) {
        m_log.error("purchase initiation failed for item {i}", {{"i", product}});
        return platform.loop().nextFrame(m_lifetime, [done] { done(PurchaseStatus::Failed, ""); });
    }
    m_log.info("initiate purchase via native SDK:{p} for item:{i}", {{"p", product}, {"i", item.uuid.value}});
    PurchaseRequest request{0, player.userId, player.accountTypeId, item.purchaseToken};
    platform.device().randomBytes({reinterpret_cast<std::uint8_t*>(&request.number), sizeof request.number});
    m_billing.buy(product, request.packed(),
        m_lifetime.bind(
            [this, done](Billing::Outcome outcome, const Billing::Purchase& purchase) { ended(outcome, purchase, done); }));
}

void ProductStore::ended(Billing::Outcome outcome, const Billing::Purchase& purchase, const Done& done)
{
    const auto& product = purchase.productId;
    if (outcome == Billing::Outcome::Bought) {
        m_log.debug("Successfully purchased: {product}", {{"product", product}});
        return paid(purchase, done);
    }
    if (outcome == Billing::Outcome::Cancelled) {
        m_log.warn("Cancelled purchase: {product}", {{"product", product}});
        return done(PurchaseStatus::Cancelled, "");
    }
    m_log.error("Failed to purchase: {product}", {{"product", product}});
    setUp(); // he may have paid all the same, now or earlier: then it is among what is handed out there
    done(PurchaseStatus::Failed, "");
}

void ProductStore::paid(const Billing::Purchase& purchase, const Done& done)
{
    const auto waiting = std::make_shared<Lifetime>();
    m_resources.platform.loop().after(
        PATIENCE, *waiting, [done, order = purchase.orderNumber] { done(PurchaseStatus::Initiated, order); });
    m_orders.add(purchase, [waiting, done, order = purchase.orderNumber](bool isCredited) {
        waiting->end();
        done(isCredited ? PurchaseStatus::Completed : PurchaseStatus::Failed, order);
    });
}
