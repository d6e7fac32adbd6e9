#include "model/notifications.h"
#include <algorithm>

Notification* Notifications::byId(std::string_view id)
{
    const auto found = std::find_if(m_all.rbegin(), m_all.rend(), [id](const Notification& held) { return held.id == id; });
    return found == m_all.rend() ? nullptr : &*found;
}

std::vector<const Notification*> Notifications::openRewards() const
{
    std::vector<const Notification*> rewards;
    for (const auto& notification : m_all)
        if (notification.reward() && notification.state == NotificationState::Open)
            rewards.push_back(&notification);
    return rewards;
}

void Notifications::replace(std::vector<Notification> notifications)
{
    m_all = std::move(notifications);
    dispatch(LISTED);
}

void Notifications::add(Notification notification)
{
    m_all.push_back(notification);
    dispatch(ADDED, notification);
}

void Notifications::update(const Notification& changed)
{
    auto* held = byId(changed.id);
    if (!held) {
        m_log.error("Trying to update a notification that isn't cached! type: {type}, id: {id}",
            {{"type", changed.type}, {"id", changed.id}});
        return;
    }
    held->cause = changed.cause;
    held->state = changed.state;
    held->session = changed.session;
    // Once a part of a reward is taken, the server sends what is left. Other news may come without the reward's contents.
    if (const auto* left = changed.reward(); left && left->vpSkinUnlockAnyCount > 0)
        held->details = changed.details;
    if (held->state != NotificationState::Closed)
        return;
    m_all.erase(m_all.begin() + (held - m_all.data()));
    dispatch(CLOSED, changed.id);
}

void Notifications::redeem(std::string_view id, int themesLeft)
{
    const auto* held = byId(id);
    if (!held || !held->reward())
        return;
    auto left = *held;
    auto& reward = std::get<RewardNotification>(left.details);
    reward.credits = -1;
    reward.vpSkinUnlockAnyCount = std::min(themesLeft, reward.vpSkinUnlockAnyCount); // -1: this gift has none
    if (reward.vpSkinUnlockAnyCount < 1)
        left.state = NotificationState::Closed;
    update(left);
}
