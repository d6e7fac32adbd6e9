#include "popups/server_popups.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "kit/popup_queue.h"
#include "kit/text_keys.h"
#include "model/model.h"
#include "popups/promo_credits_popup.h"
#include "popups/text_keys.h"

namespace {
std::string gameNames(const Texts& texts, const RewardNotification& reward)
{
    std::string names;
    for (const int id : reward.gameId > 0 ? std::vector{reward.gameId} : reward.unlockGameIds)
        names += (names.empty() ? "" : " / ") + texts.get(PopupMessage::rewardedGame(id));
    return names;
}

// In the promotion's own words.
NoticeText textOf(const Notification& notification, const RewardNotification& reward, const Texts& texts)
{
    const TextValues values{{std::string(Placeholder::COINS), moneyText(reward.credits, "$", Cents::Show)},
        {std::string(Placeholder::GAME_NAME), gameNames(texts, reward)}};
    return {.title = texts.get(notification.title, values), .text = texts.get(notification.message, values)};
}
}

ServerPopups::ServerPopups(Resources& resources)
    : m_resources(resources)
{
    auto& notifications = resources.model.notifications;
    notifications.on(Notifications::LISTED, m_lifetime, [this] { showAll(); });
    notifications.on(Notifications::ADDED, m_lifetime, [this](const Notification& notification) { show(notification); });
    showAll();
}

void ServerPopups::showAll()
{
    for (const auto& notification : m_resources.model.notifications.all())
        show(notification);
}

void ServerPopups::show(const Notification& notification)
{
    auto& opened = m_opened[notification.id];
    const auto* reward = notification.reward();
    if (opened || !reward)
        return;
    if (reward->credits > 0 && reward->friendId < 0)
        opened = m_resources.popups.open(Node::make<PromoCreditsPopup>(
            m_resources, textOf(notification, *reward, m_resources.texts), reward->credits, notification.id));
}
