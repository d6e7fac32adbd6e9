#pragma once
#include "messages/casino/requests.h"
#include "messages/engine/login.h"
#include "practice/game/friends.h"
#include "practice/game/notices.h"

namespace practice {
// Handles everything around the tables: the player's data at login, settings, player cards and lobby credits. Lobby credits are
// the refill for players who have run out of credits: some wait in each game, and new ones come every ten minutes.
class LobbyService {
public:
    LobbyService(Casino& casino, Notices& notices, Friends& friends)
        : m_casino(casino)
        , m_notices(notices)
        , m_friends(friends)
    {
    }

    AuthenticationSuccessfulEvent welcome(Session& session); // after this, the player is told of new lobby credits
    HarvestLobbyCreditsResponse collect(Session& session, const HarvestLobbyCreditsRequest& request);
    UpdateConfigurationResponse settings(Session& session, const UpdateConfigurationRequest& request);
    PlayerCardResponse card(Session& session, const PlayerCardRequest& request);
    RefreshTokenResponse token(Session& session, const RefreshTokenRequest& request);
    void clockMoved(Session& session, Long roundBefore); // for tests: the player's clock has been moved forward
    Long roundStart(const PlayerRow& player) const; // when the present round of lobby credits began, on the player's own clock

private:
    void tellRound(Session& session); // tells which lobby credits wait, and when the next round begins
    Long untilNextRound(const PlayerRow& player) const;
    Long clockLead() const { return m_casino.now() - m_casino.loop.clock().now(); } // changes only when somebody sets the clock
    // Returns the lobby credits that wait in one game. The first call in a round fixes and saves them, since the client is told
    // of them then: a new level counts from the next round on.
    Long waitingCredits(const PlayerRow& player, Standing& standing);
    void awaitRound(Session& session);
    void awaitRound(Session& session, Long knownRound, Long knownLead);
    std::vector<GameRecord> games(const PlayerRow& player);
    PlayerLoginData playerData(const PlayerRow& player, const Account& account);

    Casino& m_casino;
    Notices& m_notices;
    Friends& m_friends;
};
}
