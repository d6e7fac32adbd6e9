#pragma once
#include "practice/game/casino.h"
#include "practice/web/call.h"

namespace practice {
// Devices add this to the name that a product has in the catalogue: "vp" and the edition of the game.
inline constexpr auto PRODUCT_ENDING = "vpkvb";

// The shop of the players' devices. Nobody really pays there. It does not know the players' accounts: each device sends a secret
// text of its own, and gets what was bought with this text. Only this shop can sign a receipt. It gives the money back by itself
// for what is not consumed in time.
class BillingService {
public:
    explicit BillingService(Casino& casino);

    Json products(const Call& call);
    Json buy(const Call& call); // lists the purchase, or nothing while it is not paid
    // Lists the purchases that are not consumed yet. The call also names the requests that the buyer has given up. If another
    // window has consumed the purchase of such a request meanwhile, this purchase is listed, too, to tell that it took place.
    Json purchases(const Call& call);
    Json consume(const Call& call);

    // Empty: the receipt is forged.
    std::optional<Sale> saleOf(const std::string& receipt, const std::string& signature) const;
    void refundSoon(Sale sale); // for a sale that will never bring credits

private:
    Json withReceipt(const Sale& sale) const;

    Casino& m_casino;
    Lifetime m_lifetime;
};
}
