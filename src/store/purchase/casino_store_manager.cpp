#include "store/purchase/casino_store_manager.h"
#include "kit/screens.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/activation.h"
#include "store/store_customer.h"
#include "store/text_keys.h"

namespace {
constexpr std::int64_t SALE_POLL = 300'000; // ms
constexpr auto GIFT_CARD_PRODUCT = "credits_giftCard"; // the catalogue, which names all other products, has no gift card
}

CasinoStoreManager::CasinoStoreManager(Resources& resources, Billing& billing)
    : m_resources(resources)
    , m_products(resources, billing)
    , m_nextPoll(resources.platform.loop())
{
    resources.model.player.on(AppEvent::PLAYER_CHANGE_ME, m_lifetime, [this] { m_purchase.reset(); });
    resources.activation.on(Activation::STARTED, m_lifetime, [this] { pollSale(); });
}

void CasinoStoreManager::loggedIn()
{
    m_products.loggedIn();
    pollSale();
}

void CasinoStoreManager::loadProducts(
    std::vector<StoreItem> items, const Lifetime& owner, std::function<void(std::vector<StoreItem>)> done)
{
    m_products.loadProducts(std::move(items), owner.bind(std::move(done)));
}

void CasinoStoreManager::purchase(const StoreItem& item, const Lifetime& owner, Done done)
{
    if (m_purchase)
        return;
    m_log.info("purchase item:{i}", {{"i", item.uuid.value}});
    m_purchase.emplace();
    const Done answer = [this, purchase = m_purchase->lifetime.watch(), done = owner.bind(std::move(done))](
                            PurchaseStatus status, const std::string& orderNumber) mutable {
        m_log.info("purchase status:{s}, orderNumber:{o}", {{"s", PURCHASE_STATUS_NAMES[int(status)]}, {"o", orderNumber}});
        if (!purchase.expired() && status == PurchaseStatus::Checking)
            m_purchase->wait.emplace(m_resources, StoreMessage::CHECKING_TEXT);
        else if (!purchase.expired())
            m_purchase.reset();
        done(status, orderNumber);
    };
    if (item.uuid.value == GIFT_CARD_ID)
        buyGiftCard(answer);
    else
        m_products.purchase(item, answer);
}

// A gift card needs a token first. A player who leaves before the token comes pays nothing.
void CasinoStoreManager::buyGiftCard(const Done& done)
{
    m_log.info("item is a gift card.");
    const auto customer = storeCustomer(m_resources);
    const GiftCardRequest request{m_resources.app.applicationId(), customer.userId, customer.country, customer.language,
        {m_resources.model.player.session}};
    m_purchase->wait.emplace(m_resources, StoreMessage::PREPARING_TEXT, [done] { done(PurchaseStatus::Cancelled, ""); });
    m_resources.rest.create<GiftCardReply>(request, m_purchase->lifetime, [this, done](const Result<GiftCardReply>& reply) {
        m_purchase->wait.reset();
        if (!reply) {
            m_log.error("unable to process gift card.");
            return done(PurchaseStatus::Failed, "");
        }
        StoreItem item;
        item.uuid.value = GIFT_CARD_ID;
        item.purchaseToken = reply->purchaseToken;
        item.count = reply->count;
        item.platformProductID = GIFT_CARD_PRODUCT;
        m_products.purchase(item, done);
    });
}

void CasinoStoreManager::pollSale()
{
    m_nextPoll.once(SALE_POLL, [this] { pollSale(); });
    if (m_resources.model.player.state() != PlayerState::LoggedIn || !m_resources.activation.isRunning())
        return;
    m_log.info("Polling sale status");
    m_salePoll.emplace();
    const SaleQuestion question{m_resources.app.applicationId(), storeCustomer(m_resources)};
    m_resources.rest.find<SaleReply>(question, *m_salePoll, [this](const Result<SaleReply>& reply) {
        if (!reply)
            return;
        if (!reply->sale)
            return m_log.error("unable to determine current sale state");
        m_log.info("is sale currently running?:{s}", {{"s", *reply->sale}});
        m_resources.screens.dispatch(Screens::SALE, *reply->sale);
    });
}
