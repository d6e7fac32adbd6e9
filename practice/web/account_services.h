#pragma once
#include "practice/game/notices.h"
#include "practice/web/social_network.h"

namespace practice {
// The services for accounts and logins. They also tell where the game server is.
class AccountServices {
public:
    AccountServices(Casino& casino, Notices& notices, const SocialNetwork& network)
        : m_casino(casino)
        , m_notices(notices)
        , m_network(network)
        , m_joining(casino.loop)
    {
        m_joining.every(60'000, [this] { letInvitedJoin(); });
    }

    Json login(const Call& call);
    Json create(const Call& call);
    Json upgrade(const Call& call); // a guest's account becomes a branded one
    Json changePassword(const Call& call);
    Json registerDevice(const Call& call);
    Json route(const Call& call);

    std::string gameHost; // empty: the host at which the client has asked this server

private:
    Account accountFor(const Call& call);
    // Makes the account if there is none, and rewards those who have invited him.
    Account socialAccount(const std::string& identifier, const std::string& firstName, const std::string& lastName);

    void letInvitedJoin(); // Nobody plays the friends whom the network's page offers to invite, so they join by themselves.

    Casino& m_casino;
    Notices& m_notices;
    const SocialNetwork& m_network;
    Timer m_joining;
};
}
