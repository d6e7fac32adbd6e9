#include "popups/promo_credits_popup.h"
#include "kit/coins.h"

void PromoCreditsPopup::build()
{
    RewardPopup::build();
    addPicture(coinStack(m_resources, 4, coinAmount(m_credits)));
}
