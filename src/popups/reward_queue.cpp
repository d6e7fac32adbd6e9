#include "popups/reward_queue.h"
#include "kit/popup_queue.h"
#include "model/model.h"

bool RewardQueue::Entry::tellsOf(const std::string& id) const
{
    return std::find(ids.begin(), ids.end(), id) != ids.end();
}

void RewardQueue::forgetClosed()
{
    std::erase_if(m_entries, [](const Entry& entry) { return !entry.popup; });
}

Opened<Popup> RewardQueue::open(Make make, const Ids& ids)
{
    forgetClosed();
    Entry told{make, {}, {}};
    Rewards rewards;
    for (const auto& id : ids) {
        const bool isTold = told.tellsOf(id) || std::any_of(m_entries.begin(), m_entries.end(), [&](const Entry& entry) {
            return entry.make == make && entry.tellsOf(id);
        });
        const auto* notification = m_resources.model.notifications.byId(id);
        // The server may have used an id twice, and then the newer notification need not be a reward.
        if (isTold || !notification || !notification->reward())
            continue;
        rewards.push_back(notification);
        told.ids.push_back(id);
    }
    if (rewards.empty())
        return {};
    told.popup = m_resources.popups.open(make(m_resources, rewards));
    return m_entries.emplace_back(std::move(told)).popup;
}

void RewardQueue::openMerged(Make make, const Ids& ids)
{
    Ids all;
    for (const auto& entry : m_entries)
        if (entry.make == make && entry.waits()) {
            all.insert(all.end(), entry.ids.begin(), entry.ids.end());
            entry.popup.close();
        }
    all.insert(all.end(), ids.begin(), ids.end());
    open(make, all);
}

void RewardQueue::close(const std::string& id)
{
    forgetClosed();
    for (const auto& entry : m_entries)
        if (entry.tellsOf(id) && !entry.waits())
            return;
    const auto entries = m_entries; // a copy, since open() changes the list
    for (const auto& entry : entries)
        if (entry.tellsOf(id)) {
            entry.popup.close();
            open(entry.make, entry.ids); // tells of the notifications that are left
        }
}

void RewardQueue::closeAllBut(const std::vector<Notification>& listed)
{
    Ids gone;
    for (const auto& entry : m_entries)
        for (const auto& id : entry.ids)
            if (std::none_of(listed.begin(), listed.end(), [&](const Notification& each) { return each.id == id; }))
                gone.push_back(id);
    for (const auto& id : gone)
        close(id);
}
