#pragma once
#include "practice/game/casino.h"
#include "practice/web/call.h"

namespace practice {
// The shop of the players' devices, where nobody pays in truth. It knows no players, only buyers, each by a secret of his own. It
// alone can sign a receipt.
class BillingService {
public:
    explicit BillingService(Casino& casino);

    Json products(const Call& call);
    Json buy(const Call& call);
    Json purchases(const Call& call); // that are not consumed yet; and the buyer gives up what he has tried in vain
    Json consume(const Call& call);

    std::optional<std::string> productOf(const std::string& receipt, const std::string& signature) const; // none: a forgery

private:
    Json withReceipt(const Sale& sale) const;

    Casino& m_casino;
};
}
