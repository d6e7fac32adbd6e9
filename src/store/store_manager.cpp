#include "store/store_manager.h"
#include "display/stage.h"
#include "kit/popup_queue.h"
#include "kit/screens.h"
#include "kit/windows.h"
#include "link/transaction_handler.h"
#include "model/model.h"
#include "platform/platform.h"
#include "services/identity.h"
#include "store/mobile_store.h"
#include "store/pre_store_popup.h"
#include "store/store_notices.h"
#include "store/text_keys.h"
#include "store/web_store.h"

StoreManager::StoreManager(Resources& resources, Drawers& drawers, CasinoStoreManager& purchases)
    : m_resources(resources)
    , m_drawers(drawers)
    , m_purchases(purchases)
{
    purchases.orders().on(PaidOrders::DECIDED, m_lifetime, [this](const PaidOrders::Decided& order) { tell(order); });
    drawers.on(DRAWER_END, m_lifetime, [this](Side side) {
        // If the store is opened again while its old drawer still closes, this is the end of the old drawer. The new store has no
        // screen yet, and must go on.
        if (side == Side::Left && !m_drawers.isOpen(side) && m_visit && m_visit->screen)
            end(); // also if somebody else has closed the drawer
    });
}

std::string StoreManager::open()
{
    if (m_drawers.drawer(Side::Left) && !m_drawers.isOpen(Side::Left))
        end(); // the drawer is closing already
    if (m_visit) {
        m_log.warn("Store is already open or opening.");
        return "Cannot open store, it is already open or opening.";
    }
    m_visit.emplace(m_resources.platform.loop().clock().now());
    load();
    return "Loading and opening store.";
}

// What fails in the first moments, or while the game has lost its link, is soon tried again. After a long loss, nobody expects
// the store any more.
void StoreManager::load()
{
    constexpr int Patience = 5000, LongLoss = 60'000; // ms
    const auto since = m_resources.platform.loop().clock().now() - m_visit->start;
    const bool isLost = m_resources.server.isHeld();
    if (isLost && since >= LongLoss)
        return end();
    m_visit->isLastAttempt = since >= Patience && !isLost;
    m_visit->opening.emplace(
        m_resources, m_purchases, StoreOpening::Reports{[this](bool success) { loaded(success); }, [this] { showPackages(); }});
    if (!m_visit->wait)
        m_visit->wait.emplace(m_resources, StoreMessage::LOADING_TEXT, [this] { end(); });
}

std::string StoreManager::close()
{
    if (!m_visit)
        return "Cannot close store, it is not open.";
    if (m_drawers.isOpen(Side::Left))
        m_drawers.toggle(Side::Left);
    else if (!m_drawers.drawer(Side::Left)) // otherwise the drawer is closing already
        end();
    return "Closed store.";
}

void StoreManager::tryAgainOrGiveUp()
{
    constexpr int Pause = 1500; // ms
    m_visit->announcement.close();
    m_visit->opening.reset();
    if (!m_visit->isLastAttempt)
        return m_resources.platform.loop().after(Pause, m_visit->lifetime, [this] { load(); });
    end();
    m_resources.popups.open(storeNotice(m_resources, StoreMessage::ERROR_TITLE, StoreMessage::ERROR_TEXT));
}

void StoreManager::end()
{
    if (!m_visit)
        return;
    m_log.info("Dispose store");
    m_visit->announcement.close();
    m_visit->screen.close();
    m_visit.reset();
}

void StoreManager::loaded(bool success)
{
    const auto& opening = *m_visit->opening;
    if (!success || !StoreView::hasArt(m_resources, opening.contents.catalogue))
        return tryAgainOrGiveUp();
    m_visit->wait.reset();
    auto banner = opening.banner ? preStorePopup(m_resources, *opening.banner, opening.contents.prices) : nullptr;
    if (!banner)
        return showStore();
    m_visit->announcement = m_resources.popups.open(std::move(banner));
    m_visit->announcement->on(CLOSE, m_visit->lifetime, [this] { showStore(); });
}

void StoreManager::showPackages()
{
    if (const auto& screen = m_visit->screen) { // otherwise it opens with them
        screen->showPackages(m_visit->opening->contents.catalogue.items);
        m_resources.stage.ignorePresses(*screen); // another package may lie below the finger now
    }
}

void StoreManager::showStore()
{
    const auto& contents = m_visit->opening->contents;
    auto& screen = m_visit->screen;
    if (m_resources.app.form == FormFactor::Web) {
        screen = m_resources.windows.open(Node::make<WebStore>(m_resources, contents));
        screen->on(CLOSE, m_visit->lifetime, [this] { end(); });
    } else {
        for (const auto side : {Side::Right, Side::Top, Side::Bottom})
            if (m_drawers.isOpen(side))
                m_drawers.toggle(side);
        screen = Opened<StoreView>(m_drawers.setDrawer(Side::Left, Node::make<MobileStore>(m_resources, contents)));
        m_drawers.toggle(Side::Left);
    }
    screen->on(StoreView::PACKAGE, m_visit->lifetime, [this](const StoreItem& item) { purchase(item); });
    screen->on(StoreView::PROMO_CODE, m_visit->lifetime, [this](const std::string& code) { tryCode(code); });
}

void StoreManager::tryCode(const std::string& code)
{
    const auto wait = m_codeWaits.emplace(m_codeWaits.end(), m_resources, StoreMessage::PROMO_CHECK_TEXT);
    redeemPromo(code, [this, wait](const Result<PromoCodeReply>& reply) {
        m_codeWaits.erase(wait);
        if (!reply || !*reply->isRedeemSuccessful) // without an answer it may have worked all the same
            m_resources.popups.open(storeNotice(m_resources, StoreMessage::PROMO_TITLE,
                reply || reply.isRefused() ? StoreMessage::PROMO_REFUSED : StoreMessage::PROMO_UNKNOWN));
    });
}

void StoreManager::purchase(const StoreItem& item)
{
    struct News {
        Lifetime::Watch visit; // the store that closes when the purchase has ended
        Opened<Popup> notice = {}; // the latest one
    };
    const auto news = std::make_shared<News>(News{m_visit->lifetime.watch()});
    m_purchases.purchase(item, m_lifetime, [this, news](PurchaseStatus status, const std::string& orderNumber) {
        news->notice.close(); // it is no longer true
        if (auto notice = purchaseNotice(m_resources, status, orderNumber))
            news->notice = m_resources.popups.open(std::move(notice));
        // When the player has cancelled, or an earlier purchase is unsettled, he can choose another package at once.
        const bool endsVisit
            = status == PurchaseStatus::Completed || status == PurchaseStatus::Refused || status == PurchaseStatus::Failed;
        if (endsVisit && !news->visit.expired()) {
            close();
            m_resources.stage.ignorePresses(*m_drawers.content()); // a tap that was meant for the store would play the hand below
        }
        if (status == PurchaseStatus::Initiated || status == PurchaseStatus::Unknown)
            news->visit.reset(); // he may be choosing something else when his credits come
    });
}

void StoreManager::tell(const PaidOrders::Decided& order)
{
    const auto notice = m_resources.popups.open(
        order.isCredited ? thanksNotice(m_resources, order.credits) : refusedNotice(m_resources, order.orderNumber));
    const auto shown = [this, order] {
        constexpr int Appearance = 300; // ms until a new popup is fully visible
        m_purchases.orders().setRead(order.number);
        // The warning opens below the thanks, once these are fully visible and cover it.
        if (order.isCredited && m_resources.identity.kind() == AuthenticationType::GUEST)
            m_resources.platform.loop().after(
                Appearance, m_lifetime, [this] { m_resources.screens.dispatch(Screens::GUEST_WARNING); });
    };
    if (notice->stage())
        shown();
    else // the thanks wait until the balance has been counted up
        notice->on(ADDED_TO_STAGE, m_lifetime, shown);
}

void StoreManager::redeemPromo(const std::string& code, Redeemed done)
{
    const auto& player = m_resources.model.player;
    PromoCode request{.promoCode = code, .accountId = player.userId, .applicationId = m_resources.app.applicationId()};
    if (!player.session.empty())
        request.casinoSessionId = WrappedId{player.session};
    m_resources.rest.create<PromoCodeReply>(request, m_lifetime, [this, done = std::move(done)](Result<PromoCodeReply> reply) {
        if (reply && !reply->isRedeemSuccessful)
            reply = Failure{"the answer does not say whether it has worked"};
        if (!reply)
            m_log.error("Error redeeming promo code: {msg}", {{"msg", reply.error()}});
        else if (*reply->isRedeemSuccessful)
            m_log.info("Redeemed promo code");
        else
            m_log.warn("Promo code refused: {msg}", {{"msg", reply->message}});
        if (done)
            done(reply);
    });
}
