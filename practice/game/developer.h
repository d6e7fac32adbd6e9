#pragma once
#include "messages/casino/gaffe.h"
#include "practice/game/casino.h"
#include "practice/game/rewards.h"

namespace practice {
// Carries out the requests by which a developer changes his own rewards, balance and levels.
class Developer {
public:
    Developer(Casino& casino, Rewards& rewards)
        : m_casino(casino)
        , m_rewards(rewards)
    {
    }

    GaffeRewardNotificationResponse reward(Session& session, const GaffeRewardNotificationRequest& request);
    GaffePlayerCreditsResponse balance(Session& session, const GaffePlayerCreditsRequest& request);
    GaffeLevelsResponse levels(Session& session, const GaffeLevelsRequest& request);

private:
    Casino& m_casino;
    Rewards& m_rewards;
};
}
