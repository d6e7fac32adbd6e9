#pragma once
#include "core/lifetime.h"
#include "core/log.h"
#include "core/resources.h"
#include <string>
#include <vector>

// Lets the player choose in the page whom he invites, and reports these friends to the server.
class FriendInviter final {
public:
    explicit FriendInviter(Resources& resources)
        : m_resources(resources)
    {
    }
    void ask();

private:
    void report(std::vector<std::string> friends);

    Logger m_log{"Footer"};
    Resources& m_resources;
    Lifetime m_lifetime;
};
