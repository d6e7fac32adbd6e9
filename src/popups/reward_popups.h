#pragma once
#include "popups/reward_popup.h"
#include "popups/reward_queue.h"

// A popup for each kind of reward, of which all but invitations and choices tell of one notification.
std::unique_ptr<Popup> promoCreditsPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> invitationPopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themePopup(Resources& resources, const RewardQueue::Rewards& rewards);
std::unique_ptr<Popup> themeChoicePopup(Resources& resources, const RewardQueue::Rewards& rewards);
