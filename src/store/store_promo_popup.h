#pragma once
#include "kit/popup.h"
#include "store/control_theme.h"
#include "store/store_contents.h"

// A window in which the player types a promo code. When he has sent one, the owner closes the window.
class StorePromoPopup final : public Popup {
public:
    static constexpr EventType<std::string> CODE{"code"}; // as it was typed; never empty

    StorePromoPopup(Resources& resources, const Catalogue& catalogue);

private:
    struct Places;
    void build() override;
    void addTexts(Node& window, const Places& places, float titleWidth);

    const PromoCodeTheme m_look;
    ControlTheme m_theme;
};
