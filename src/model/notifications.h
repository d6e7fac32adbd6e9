#pragma once
#include "core/events.h"
#include "core/log.h"
#include "messages/engine/notification.h"

// The player's notifications, in the order in which they came.
class Notifications final : public EventDispatcher {
public:
    static constexpr EventType<> LISTED{"notificationsListed"}; // anew, with a login
    static constexpr EventType<Notification> ADDED{"notificationAdded"};
    static constexpr EventType<std::string> CLOSED{"notificationClosed"}; // the id: it is no longer among them

    const std::vector<Notification>& all() const { return m_all; }
    Notification* byId(std::string_view id); // of equal ids the newest
    std::vector<const Notification*> openRewards() const;

    void replace(std::vector<Notification> notifications);
    void add(Notification notification);
    // Takes over cause, state, session and what is left of a reward; a closed one goes.
    void update(const Notification& changed);

private:
    Logger m_log{"Notification"};
    std::vector<Notification> m_all;
};
