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

    // A service that shall fail or take its time.
    struct SlowOrFailed {
        std::string path; // any part of it
        int status = 0; // 0: it answers as usual
        Long delay = 0; // ms
        int times = 0;
        bool isCarriedOut = false; // the call is carried out, and only its answer is a failure
    };
    std::optional<SlowOrFailed> next(const std::string& path);

private:
    void config(const Call& call);
    void link(const Call& call);
    void reply(const Call& call);
    Json player(const Call& call);
    Long user(const Call& call);

    Casino& m_casino;
    Requests& m_requests;
    GameServer& m_game;
    Campaign& m_campaign;
    SocialNetwork& m_network;
    std::vector<SlowOrFailed> m_services;
};
}
