#pragma once
#include "core/events.h"
#include "core/log.h"
#include "core/loop.h"
#include "core/resources.h"
#include "store/purchase/casino_store_manager.h"
#include "store/store_contents.h"

// Gets what one opening of the store needs: its packages, its art, and perhaps a banner that comes before it. Its end calls all
// of that off.
class StoreOpening final : public EventDispatcher {
public:
    static constexpr EventType<bool> ENDED{"ended"}; // true: all is there that can be had
    // The device's shop has looked at the packages: it may ask other prices, and not know them all.
    static constexpr EventType<> PACKAGES{"packages"};

    StoreOpening(Resources& resources, CasinoStoreManager& purchases);

    StoreContents contents;
    std::optional<Banner::Screen> banner; // none: the store shows nothing before it opens

private:
    void ask();
    void take(const Catalogue& catalogue);
    void take(const Banner& banner);
    void load();

    Logger m_log{"StoreManager"};
    Resources& m_resources;
    CasinoStoreManager& m_purchases;
    Timer m_patience; // with the banner
    bool m_hasCatalogue = false, m_hasBanner = false, m_isLoading = false;
    Lifetime m_lifetime;
};
