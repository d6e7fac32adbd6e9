#pragma once
#include "practice/game/game_server.h"
#include "practice/web/campaign.h"
#include "practice/web/social_network.h"

namespace practice {
// Lets tests change the server and its players from outside.
class Switches {
public:
    Switches(Casino& casino, Requests& requests, GameServer& game, Campaign& campaign, SocialNetwork& network)
        : m_casino(casino)
        , m_requests(requests)
        , m_game(game)
        , m_campaign(campaign)
        , m_network(network)
    {
    }
    // Returns what the switch answers, see practice/README.md. Throws a CallFailure if there is no switch of this name.
    Json turn(const std::string& name, const Call& call);

private:
    void config(const Call& call);
    int rest(const Call& call); // returns how many faults of services are left
    void login(const Call& call);
    void link(const Call& call);
    void reply(const Call& call);
    void gift(const Call& call);
    void levelUp(const Call& call);
    Json player(const Call& call);

    Long playerOf(const Call& call);

    Casino& m_casino;
    Requests& m_requests;
    GameServer& m_game;
    Campaign& m_campaign;
    SocialNetwork& m_network;
};
}
