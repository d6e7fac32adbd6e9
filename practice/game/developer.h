#pragma once
#include "messages/casino/gaffe.h"
#include "practice/game/casino.h"
#include "practice/game/notices.h"

namespace practice {
// Carries out the requests by which a developer changes his own rewards, balance and levels.
class Developer {
public:
    Developer(Casino& casino, Notices& notices)
        : m_casino(casino)
        , m_notices(notices)
    {
    }

    GaffeRewardNotificationResponse reward(Session& session, const GaffeRewardNotificationRequest& request);
    GaffePlayerCreditsResponse balance(Session& session, const GaffePlayerCreditsRequest& request);
    GaffeLevelsResponse levels(Session& session, const GaffeLevelsRequest& request);

private:
    Casino& m_casino;
    Notices& m_notices;
};
}
