#pragma once
#include "popups/reward_popup.h"
#include "popups/reward_queue.h"

// Each function makes the popup for one kind of reward. The popups of invitations and theme choices tell of several
// notifications at once, the other popups of a single one.
std::unique_ptr<Popup> promoCreditsPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> invitationPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themePopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themeChoicePopup(Resources& resources, const RewardQueue::Rewards& rewards);
