#pragma once
#include "popups/reward_popup.h"

// Tells of credits from a promotion, with a text that comes from the promotion.
class PromoCreditsPopup final : public RewardPopup {
public:
    PromoCreditsPopup(Resources& resources, NoticeText text, std::int64_t credits, std::string notification)
        : RewardPopup(resources, std::move(text), {std::move(notification)})
        , m_credits(credits)
    {
    }

private:
    void build() override;

    std::int64_t m_credits;
};
