#pragma once
#include "core/resources.h"
#include "kit/opened.h"
#include "messages/engine/notification.h"
#include <map>

// All ways from what the game server says to a popup: at once for what has come with the login, then for as long as this lives.
class ServerPopups final {
public:
    explicit ServerPopups(Resources& resources);

private:
    void showAll();
    void show(const Notification& notification);

    Resources& m_resources;
    Lifetime m_lifetime;
    std::map<std::string, Opened<Node>> m_opened; // by notification: a reconnect lists again what still waits
};
