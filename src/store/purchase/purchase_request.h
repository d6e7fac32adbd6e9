#pragma once
#include <cstdint>
#include <optional>
#include <string>

// For whom a purchase is, and what he gets. The device's shop returns it with the receipt, so that whatever happens to the app in
// between, nothing else is needed to report what was paid.
struct PurchaseRequest {
    std::uint64_t number = 0; // random, so that no two requests share it
    std::int64_t userId = -1;
    int accountTypeId = -1;
    std::string packageToken; // secret
    std::int64_t credits = 0; // in hundredths; 0: not known

    std::string packed() const;
    static std::optional<PurchaseRequest> unpack(const std::string& packed);
};
