#include "store/purchase/product_store.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/config.h"

namespace {
// ms that the player waits
constexpr std::int64_t FOR_CREDITS = 3000; // before he hears that he has paid
constexpr std::int64_t FOR_CERTAINTY = 15'000; // before he hears that nobody knows
// ms until the shop is asked again
constexpr std::int64_t PAUSE = 60'000;
constexpr std::int64_t SHORT_PAUSE = 4000; // while somebody waits for the answer
constexpr std::int64_t LONG_PAUSE = 300'000; // after an answer: a payment from before the app's start may still be carried out
}

ProductStore::ProductStore(Resources& resources, Billing& billing)
    : m_resources(resources)
    , m_billing(billing)
    , m_orders(resources, billing)
    , m_nextQuestion(resources.platform.loop())
{
    resources.activation.on(Activation::STARTED, m_lifetime, [this] {
        if (m_question) // the shop was asked before, and the player may have settled something there since
            askShop();
        m_orders.goOn();
    });
}

void ProductStore::loggedIn()
{
    if (!m_hasAnswer)
        askShop();
    m_orders.goOn();
}

void ProductStore::askShop()
{
    m_hasAnswer = false;
    m_nextQuestion.stop();
    m_question.emplace();
    m_billing.start(m_resources.config.current().billingKey,
        m_question->bind([this](const Result<std::vector<Billing::Purchase>>& purchases) {
            m_hasAnswer = purchases.has_value();
            if (m_hasAnswer) {
                if (!std::exchange(m_isInitialized, true))
                    m_log.info("CasinoStoreManager initialized OK");
                m_nextQuestion.once(LONG_PAUSE, [this] { askShop(); });
                return take(*purchases);
            }
            m_log.error("Product store failed to initialize: {reason}", {{"reason", purchases.error()}});
            const bool isAwaited
                = std::any_of(m_unclear.begin(), m_unclear.end(), [](const Unclear& each) { return !each.patience->isOver(); });
            m_nextQuestion.once(isAwaited ? SHORT_PAUSE : PAUSE, [this] { askShop(); });
        }));
}

void ProductStore::take(const std::vector<Billing::Purchase>& purchases)
{
    m_orders.forgetRefunded(purchases);
    for (const auto& purchase : purchases)
        m_orders.add(purchase);
    for (const auto& unclear : std::exchange(m_unclear, {})) {
        const auto earlier = std::find_if(purchases.begin(), purchases.end(),
            [&](const Billing::Purchase& purchase) { return purchase.productId == unclear.product; });
        if (m_orders.stageOf(unclear.request)) // the shop has listed this purchase, now or before
            paid({unclear.product, unclear.request}, unclear.done);
        else if (unclear.patience->isOver()) // he may have bought something else since
            unclear.done(PurchaseStatus::EarlierFailed, "");
        else if (earlier == purchases.end())
            unclear.done(PurchaseStatus::Failed, "");
        else
            tellOfEarlier(*earlier, unclear.done);
    }
}

// The shop does not sell a product again before the earlier purchase is consumed or its money given back.
void ProductStore::tellOfEarlier(const Billing::Purchase& earlier, const Done& done)
{
    using enum PaidOrders::Stage;
    // A request that cannot be read has no stage, and will never bring credits.
    const auto stage = m_orders.stageOf(earlier.request).value_or(Refused);
    if (stage == Refused)
        return done(PurchaseStatus::UnsettledRefused, earlier.orderNumber);
    if (stage != Paid) // the earlier purchase has its credits, and the product can soon be bought again
        return done(PurchaseStatus::Failed, "");
    const bool isHis = PurchaseRequest::unpack(earlier.request)->userId == m_resources.model.player.userId;
    done(isHis ? PurchaseStatus::Unsettled : PurchaseStatus::UnsettledOther, "");
}

// Returns the name that the package has in the device's shop, where each edition of the game sells products of its own.
std::string ProductStore::productId(const StoreItem& item) const
{
    return item.platformProductID + "vp" + m_resources.app.edition;
}

void ProductStore::loadProducts(std::vector<StoreItem> items, std::function<void(std::vector<StoreItem>)> done)
{
    m_log.info("load products from external provider");
    askShop(); // what was paid meanwhile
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
    m_orders.goOn(); // what is credited must be consumed before the shop sells the same again
    m_log.info("initiate purchase via native SDK:{p} for item:{i}", {{"p", product}, {"i", item.uuid.value}});
    PurchaseRequest request{0, player.userId, player.accountTypeId, item.purchaseToken, item.count};
    platform.device().randomBytes({reinterpret_cast<std::uint8_t*>(&request.number), sizeof request.number});
    m_billing.buy(product, request.packed(),
        m_lifetime.bind([this, request = request.packed(), done](Billing::Outcome outcome, const Billing::Purchase& purchase) {
            answered(outcome, purchase, request, done);
        }));
}

void ProductStore::answered(
    Billing::Outcome outcome, const Billing::Purchase& purchase, const std::string& request, const Done& done)
{
    const auto& product = purchase.productId;
    switch (outcome) {
    case Billing::Outcome::Bought:
        m_log.debug("Successfully purchased: {product}", {{"product", product}});
        return paid({product, request, purchase.orderNumber, purchase.data, purchase.signature}, done);
    case Billing::Outcome::Pending:
        return done(PurchaseStatus::Initiated, "");
    case Billing::Outcome::Cancelled:
        m_log.warn("Cancelled purchase: {product}", {{"product", product}});
        return done(PurchaseStatus::Cancelled, "");
    case Billing::Outcome::Failed:
        m_log.error("Failed to purchase: {product}", {{"product", product}});
        return done(PurchaseStatus::Failed, "");
    case Billing::Outcome::Unkept:
        return done(PurchaseStatus::Unkept, "");
    case Billing::Outcome::Unclear:
        m_log.warn("Nobody knows whether this was purchased: {product}", {{"product", product}});
        m_unclear.push_back({product, request, done,
            std::make_unique<Patience>(m_resources, FOR_CERTAINTY, [done] { done(PurchaseStatus::Unknown, ""); })});
        done(PurchaseStatus::Checking, "");
        askShop();
    }
}

void ProductStore::paid(const Billing::Purchase& purchase, const Done& done)
{
    const auto tell = [done, order = purchase.orderNumber](PurchaseStatus status) { done(status, order); };
    // Only the callback below keeps this, so the wait ends when the order is decided.
    const auto patience = std::make_shared<Patience>(m_resources, FOR_CREDITS, [tell] { tell(PurchaseStatus::Initiated); });
    m_orders.add(
        purchase, [patience, tell](bool isCredited) { tell(isCredited ? PurchaseStatus::Completed : PurchaseStatus::Refused); });
}
