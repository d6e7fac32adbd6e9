#pragma once
#include "core/clock.h"
#include <limits>
#include <string>

namespace practice {
// What the services announce to everybody; tests change it while the server runs.
struct Campaign {
    enum class Banner { None, Sale, Double };

    // Sale and banner last until midnight(), as the texts of Double promise. Those of always() never end.
    bool isSaleOn(const Clock& clock) const { return clock.sinceEpoch() < saleUntil; }
    Banner bannerNow(const Clock& clock) const { return clock.sinceEpoch() < bannerUntil ? banner : Banner::None; }
    static Campaign always()
    {
        constexpr auto Never = std::numeric_limits<std::int64_t>::max();
        return {.saleUntil = Never, .bannerUntil = Never, .banner = Banner::Sale};
    }
    static std::int64_t midnight(const Clock& clock)
    {
        constexpr std::int64_t Day = 24 * 3600 * 1000;
        const auto offset = std::int64_t{clock.utcOffset()} * 60'000;
        return ((clock.sinceEpoch() + offset) / Day + 1) * Day - offset;
    }

    std::int64_t saleUntil = 0, bannerUntil = 0;
    Banner banner = Banner::None;
    bool isAvailable = true; // false: maintenance
    std::string minimumVersion = "1.0.0";
    bool hasPackages = true; // false: the store has none
    bool hasUnknownItems = false; // the store's catalogue has a price and a package that the devices' shop does not know
    std::string brokenConfiguration; // "404", "json", "silent" or nothing
};
}
