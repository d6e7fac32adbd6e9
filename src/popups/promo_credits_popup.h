#pragma once
#include "popups/reward_popup.h"

// Credits from a promotion, which tells about them in words of its own.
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
