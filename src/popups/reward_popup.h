#pragma once
#include "core/log.h"
#include "kit/notice.h"

struct RedeemRewardResponse;

// Tells of rewards that wait at the game server. They are the player's once he closes it.
class RewardPopup : public Notice {
public:
    // The server has given them, or will never do so; or there was nothing to ask it for. Else they wait there, and come again
    // with the next login. CLOSE follows.
    static constexpr EventType<> SETTLED{"rewardSettled"};

protected:
    // Of the notifications, and with the theme that they grant, if any.
    RewardPopup(Resources& resources, NoticeText text, std::vector<std::string> notifications, int theme = -1,
        std::string_view sound = {});

private:
    void close() final;
    void redeem(const std::string& notification);
    void answered(const std::string& notification, const RedeemRewardResponse& reply);
    void finish();

    Logger m_log{"RewardPopup"};
    std::vector<std::string> m_notifications;
    int m_theme;
    std::size_t m_waiting = 0; // replies
    bool m_comesAgain = false, m_isGone = false; // any of them
};
