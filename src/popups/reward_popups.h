#pragma once
#include "popups/reward_popup.h"
#include "popups/reward_queue.h"

// Each makes the popup for one kind of reward. Invitations and theme choices tell of several notifications at once, the others
// of one.
std::unique_ptr<Popup> promoCreditsPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> invitationPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themePopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themeChoicePopup(Resources& resources, const RewardQueue::Rewards& rewards);
