#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_contents.h"

// Loads what one opening of the store needs: its packages, its art, and perhaps a banner that comes before it. When this object
// ends, the loading is cancelled.
class StoreOpening final {
public:
    // Each of these may destroy the StoreOpening that calls it.
    struct Reports {
        std::function<void(bool success)> ended; // all that can be loaded is there; false: there is no catalogue
        std::function<void()> changed; // the device's shop asks other prices, or does not know all packages
    };
    StoreOpening(Resources& resources, CasinoStoreManager& purchases, Reports reports);

    StoreContents contents;
    std::optional<Banner::Screen> banner; // empty: nothing comes before the store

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
    Timer m_patience; // how long the store waits for the banner
    bool m_hasCatalogue = false, m_hasBannerReply = false, m_isLoading = false;
    Lifetime m_lifetime;
};
