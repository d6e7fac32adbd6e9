#pragma once
#include "messages/casino/records.h"
#include "practice/game/casino.h"

namespace practice {
// What a closed hand has brought the player: experience, levels and their awards. If other hands have closed before a request is
// repeated, theirs are part of it: no answer may take back what the player has by now.
struct Progress {
    Progress(const PlayedHand& hand, const PlayerRow& player, const Standing& standing);

    MetaGameDataUpdate record(Session& session) const; // for the reply to a collect; the client then knows its new bets
    void tell(Sessions& sessions, Session& session) const; // sends the events for a hand that was lost
    Long awards() const;

    int game;
    Long balance, playerExperience, gameExperience;
    int playerFrom, playerTo, gameFrom, gameTo; // levels before and after
};
// Returns the bets that the client has to add to its list, and remembers in the session that the client knows them.
Longs newBets(Session& session, int playerLevel);
}
