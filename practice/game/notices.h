#pragma once
#include "messages/casino/requests.h"
#include "messages/engine/notification.h"
#include "practice/game/casino.h"

namespace practice {
// Keeps what players are told of. Rewards wait until they are redeemed, finished purchases until the client has seen them.
class Notices {
public:
    enum Type { Reward = 5, Purchase = 6 }; // as on the wire

    explicit Notices(Casino& casino)
        : m_casino(casino)
    {
    }

    // Also gives the notice its id. `sessionId` is named in the event: only its client offers a choice of themes at once.
    void give(NoticeRow notice, const std::string& sessionId = {});
    void giveCredits(Long user, Long credits, Long friendUser = -1);
    void giveThemeChoice(const Session& session, const PlayerRow& player); // unless none is left to choose
    std::vector<Notification> notClosed(const Session& session);

    RedeemRewardResponse redeem(Session& session, const RedeemRewardRequest& request);
    NotificationUpdateResponse update(Session& session, const NotificationUpdateRequest& request);

private:
    Casino& m_casino;
};
}
