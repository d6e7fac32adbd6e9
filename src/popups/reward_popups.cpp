#include "popups/reward_popups.h"
#include "core/numbers.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "popups/invitation_popup.h"
#include "popups/promo_credits_popup.h"
#include "popups/text_keys.h"
#include "popups/theme_choice_popup.h"
#include "popups/theme_popup.h"

namespace {
std::string gameNames(const Texts& texts, const RewardNotification& reward)
{
    std::string names;
    for (const int id : reward.gameId > 0 ? std::vector{reward.gameId} : reward.unlockGameIds)
        names += (names.empty() ? "" : " / ") + texts.get(PopupMessage::rewardedGame(id));
    return names;
}

NoticeText textOf(const Resources& resources, const Notification& notification)
{
    const auto& texts = resources.texts;
    const auto& reward = *notification.reward();
    TextValues values{{std::string(Placeholder::COINS), moneyText(reward.credits, "$", Cents::Show)},
        {std::string(Placeholder::GAME_NAME), gameNames(texts, reward)},
        {std::string(Placeholder::THEMES), std::to_string(std::max(0, reward.vpSkinUnlockAnyCount))}};
    if (const auto* theme = resources.model.player.offeredVpSkin(reward.vpSkin))
        values.emplace_back(Placeholder::THEME_NAME, upperCase(texts.get(theme->title), texts.language()));
    return {.title = texts.get(notification.title, values), .text = texts.get(notification.message, values)};
}
}

std::unique_ptr<Popup> promoCreditsPopup(Resources& resources, const RewardQueue::Rewards& rewards)
{
    const auto& notification = *rewards.front();
    return Node::make<PromoCreditsPopup>(
        resources, textOf(resources, notification), notification.reward()->credits, notification.id);
}

std::unique_ptr<Popup> themePopup(Resources& resources, const RewardQueue::Rewards& rewards)
{
    const auto& notification = *rewards.front();
    return Node::make<ThemePopup>(resources, textOf(resources, notification), notification.reward()->vpSkin, notification.id);
}

std::unique_ptr<Popup> invitationPopup(Resources& resources, const RewardQueue::Rewards& rewards)
{
    AcceptedInvitations accepted;
    for (const auto* notification : rewards) {
        accepted.friends.push_back(notification->reward()->friendId);
        accepted.credits = cappedSum(accepted.credits, notification->reward()->credits);
        accepted.notifications.push_back(notification->id);
    }
    return Node::make<InvitationPopup>(resources, std::move(accepted));
}

std::unique_ptr<Popup> themeChoicePopup(Resources& resources, const RewardQueue::Rewards& rewards)
{
    std::int64_t themes = 0;
    for (const auto* notification : rewards)
        themes += notification->reward()->vpSkinUnlockAnyCount;
    // This popup needs no ids: the notifications stay open until the player takes his themes in the options.
    return Node::make<ThemeChoicePopup>(resources, themes);
}
