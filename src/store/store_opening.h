#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_contents.h"

// Gets what one opening of the store needs: its packages, its art, and perhaps a banner that comes before it. Its end calls all
// of that off.
class StoreOpening final {
public:
    // Each may end the opening.
    struct Reports {
        std::function<void(bool success)> ended; // all is there that can be had
        std::function<void()> checked; // by the device's shop: it may ask other prices, and not know all packages
    };
    StoreOpening(Resources& resources, CasinoStoreManager& purchases, Reports reports);

    StoreContents contents;
    std::optional<Banner::Screen> banner; // none: the store shows nothing before it opens

private:
    void ask();
    void take(const Catalogue& catalogue);
    void take(const Banner& banner);
    void load();
    void end(bool success);

    Logger m_log{"StoreManager"};
    Resources& m_resources;
    CasinoStoreManager& m_purchases;
    std::shared_ptr<const Reports> m_reports;
    Timer m_patience; // with the banner
    bool m_hasCatalogue = false, m_hasBanner = false, m_isLoading = false;
    Lifetime m_lifetime;
};
