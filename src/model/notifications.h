#pragma once
#include "core/events.h"
#include "core/log.h"
#include "messages/engine/notification.h"

// The player's notifications, in the order in which they came.
class Notifications final : public EventDispatcher {
public:
    static constexpr EventType<> LISTED{"notificationsListed"}; // a login has replaced all of them
    static constexpr EventType<Notification> ADDED{"notificationAdded"};
    static constexpr EventType<std::string> CLOSED{"notificationClosed"}; // the notification with this id has been removed

    const std::vector<Notification>& all() const { return m_all; }
    Notification* byId(std::string_view id); // the newest one if several have this id
    std::vector<const Notification*> openRewards() const;

    void replace(std::vector<Notification> notifications);
    void add(Notification notification);
    // Takes over the cause, the state, the session and what is left of a reward. A closed notification is removed.
    void update(const Notification& changed);
    // The player has got this reward, or one of its themes. The server may tell only his other devices of that.
    void redeem(std::string_view id, int themesLeft);

private:
    Logger m_log{"Notification"};
    std::vector<Notification> m_all;
};
