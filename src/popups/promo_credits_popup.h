#pragma once
#include "core/log.h"
#include "kit/notice.h"

// Credits from a promotion, which tells about them in words of its own. They are the player's once he closes it.
class PromoCreditsPopup final : public Notice {
public:
    PromoCreditsPopup(Resources& resources, NoticeText text, std::int64_t credits, std::string notification)
        : Notice(resources, std::move(text),
            {.closing = PopupFrame::Closing::Ok, .stripe = PopupFrame::Stripe::Always, .footer = true})
        , m_credits(credits)
        , m_notification(std::move(notification))
    {
    }

private:
    void build() override;
    void close() override;

    Logger m_log{"PromoCreditsFullscreenPopup"};
    std::int64_t m_credits;
    std::string m_notification;
};
