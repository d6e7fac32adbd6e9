#pragma once
#include <string>

namespace practice {
// What the services announce to everybody; tests change it while the server runs.
struct Campaign {
    bool hasSale = false, hasBanner = false; // the banner tells of the sale before the store opens
    bool isAvailable = true; // false: maintenance
    std::string minimumVersion = "1.0.0";
    bool hasPackages = true; // false: the store has none
    bool hasUnknownItems = false; // the store's catalogue has a price and a package that the devices' shop does not know
    std::string brokenConfiguration; // "404", "json", "silent" or nothing
};
}
