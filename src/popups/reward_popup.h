#pragma once
#include "core/log.h"
#include "kit/notice.h"

struct RedeemRewardResponse;

// Tells of rewards that wait at the game server. The player gets them when he closes the popup.
class RewardPopup : public Notice {
public:
    // Raised when the rewards are settled: the server has given them or never will, or they were gone already. Without this
    // event they wait at the server and come again with the next login. CLOSE follows in both cases.
    static constexpr EventType<> SETTLED{"rewardSettled"};

protected:
    // The popup redeems these notifications, together with the theme that they grant, if any. The server calls a theme
    // a skin.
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
    std::size_t m_waiting = 0; // the number of replies that have not come yet
    bool m_comesAgain = false; // the server gives one of the rewards only later
    bool m_isRewardGone = false; // the server can never give one of the rewards
};
