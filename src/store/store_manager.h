#pragma once
#include "controls/drawers.h"
#include "kit/notice.h"
#include "kit/opened.h"
#include "store/noticed_wait.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_opening.h"
#include "store/store_view.h"
#include <list>

// Opens the store for the player who is logged in, and carries out what he wants there. When this object ends, because the
// player leaves, the store ends with it, even while it is opening.
class StoreManager final {
public:
    StoreManager(Resources& resources, Drawers& drawers, CasinoStoreManager& purchases);
    ~StoreManager() { end(); }
    // Both return a text for the console that says what happens.
    std::string open();
    std::string close();
    using Redeemed = std::function<void(const Result<PromoCodeReply>&)>;
    void redeemPromo(const std::string& code, Redeemed done = {}); // what the code brings comes as a reward

private:
    struct Visit { // exists from the request to open the store until it has closed
        explicit Visit(std::int64_t now)
            : start(now)
        {
        }
        std::int64_t start; // by the clock
        bool isLastAttempt = false; // to open the store: if this fails, the player hears it
        Lifetime lifetime;
        std::optional<StoreOpening> opening;
        std::optional<NoticedWait> wait; // until all has loaded
        Opened<Popup> announcement; // comes before the store
        Opened<StoreView> screen; // in the left drawer or, in a page, in a window
    };
    void load();
    void loaded(bool success);
    void showPackages();
    void showStore();
    void tryAgainOrGiveUp();
    void end();
    void tryCode(const std::string& code); // and tell the player if it does not work
    void purchase(const StoreItem& item);
    void tell(const PaidOrders::Decided& order);

    Logger m_log{"StoreManager"};
    Resources& m_resources;
    Drawers& m_drawers;
    CasinoStoreManager& m_purchases;
    Lifetime m_lifetime;
    std::optional<Visit> m_visit;
    std::list<NoticedWait> m_codeWaits; // one for each promo code that is being checked
};
