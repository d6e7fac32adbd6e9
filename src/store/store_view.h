#pragma once
#include "display/node.h"
#include "store/store_contents.h"

// The store's screen. It only tells what the player wants.
class StoreView : public Node {
public:
    static constexpr EventType<StoreItem> PACKAGE{"package"}; // he wants this one; or a gift card, by GIFT_CARD_ID
    static constexpr EventType<std::string> PROMO_CODE{"promoCode"}; // he has typed this

    virtual void showPackages(const std::vector<StoreItem>& items) = 0; // in place of those before
};
