#pragma once
#include "popups/reward_popup.h"

// Friends have accepted the player's invitations: credits for each of them.
struct AcceptedInvitations {
    std::vector<std::int64_t> friends; // their user ids; the portrait of the first one is shown
    std::int64_t credits = 0; // for all, in hundredths
    std::vector<std::string> notifications; // their ids, one for each friend
};

class InvitationPopup final : public RewardPopup {
public:
    InvitationPopup(Resources& resources, AcceptedInvitations accepted);

private:
    void build() override;

    std::vector<std::int64_t> m_friends;
    std::int64_t m_credits;
};
