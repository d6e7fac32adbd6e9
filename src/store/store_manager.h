#pragma once
#include "controls/drawers.h"
#include "kit/notice.h"
#include "kit/opened.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_opening.h"
#include "store/store_view.h"

// Opens the store for the player who is in, and carries out what he wants there. Ends with his stay, and with it the store,
// however far it has come.
class StoreManager final {
public:
    StoreManager(Resources& resources, Drawers& drawers, CasinoStoreManager& purchases);
    ~StoreManager() { end(); }
    // Both answer in words what comes of it.
    std::string open();
    std::string close();
    void redeemPromo(const std::string& code); // what it brings comes as a reward

private:
    struct Visit { // from the wish to open it until it has closed
        Visit(Resources& resources, CasinoStoreManager& purchases, StoreOpening::Reports reports);
        Lifetime lifetime;
        StoreOpening opening;
        Timer patience; // then the player is told that he has to wait
        Opened<Popup> wait, banner;
        Opened<StoreView> screen; // in the left drawer, in a page in a window
    };
    struct Told { // of one purchase
        explicit Told(Loop& loop)
            : patience(loop)
        {
        }
        Opened<Popup> notice; // the latest
        Timer patience; // before the next one
    };
    void tellToWait();
    void opened(bool success);
    void showPackages();
    void showStore();
    void fail();
    void end();
    void purchase(const StoreItem& item);
    void tell(Told& told, PurchaseStatus status, const std::string& orderNumber);
    void thank(const PaidOrders::Credited& order);

    Logger m_log{"StoreManager"};
    Resources& m_resources;
    Drawers& m_drawers;
    CasinoStoreManager& m_purchases;
    Lifetime m_lifetime;
    std::optional<Visit> m_visit;
};
