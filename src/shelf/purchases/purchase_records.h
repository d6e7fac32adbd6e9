#pragma once
#include "core/events.h"
#include <any>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What a purchase is about.

namespace VTPurchaseState {
inline constexpr std::string_view STATE_CANCELLED = "transaction:cancelled", STATE_FAILED = "transaction:failed",
                                  STATE_NOTALLOWED = "transaction:notallowed", STATE_PURCHASED = "transaction:purchased",
                                  STATE_PURCHASING = "transaction:purchasing", STATE_REFUNDED = "transaction:refunded",
                                  STATE_RESTORED = "transaction:restored", STATE_UNKNOWN = "transaction:unknown";
}
namespace VTPurchaseValidationType {
inline constexpr std::string_view DIRECT = "direct", // the first answer decides
    POLLED = "polled"; // asked again until it is settled
}
enum class VTPurchaseValidationResult { Success = 1, Failed = -1, Pending = -2 };

struct VTPurchase {
    std::string productId;
    int quantity = 0;
    std::string validationType, signature;
    std::int64_t transactionDate = 0; // milliseconds since 1970
    std::string transactionId, transactionReceipt, transactionState, originalMessage; // the message is the shop's own text
    std::shared_ptr<const VTPurchase> originalPurchase; // if this purchase restores an older one
    std::string metaData;
    std::any extra;
    std::string error = {}, errorCode = {};
    bool hasError() const { return !error.empty() || !errorCode.empty(); }
};
inline constexpr EventType<VTPurchase> STORE_PURCHASE_COMPLETE{"storePurchaseComplete"}; // also if it has failed: see hasError()

// What the app itself knows about a product.
struct VTProductInfo {
    int credits = 0, bonusCredits = 0, bonusCreditsPercent = 0, spins = 0, bonusSpins = 0;
    std::string currencyName;
    int defaultSelected = 0, gameId = 0;
    bool isBonusPromotion = false;
    int purchaseCount = 0, productPromotionId = 0;
    std::string promotionDisplayName, productDisplayName;
    std::any data;
    std::map<std::string, std::any> more = {}; // further values, under names that the app chooses
};
struct VTProduct {
    std::string id, title, description, currencySymbol;
    double price = 0;
    std::string locale;
    VTProductInfo info;
    std::string type = {}, source = "unsupported";
    std::string priceString() const; // "$4.50"
    std::string text() const;
};
// Products are compared by their addresses, not by their ids: always pass on the pointers that the provider has given.
using VTProducts = std::vector<std::shared_ptr<const VTProduct>>;
