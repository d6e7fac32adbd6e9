#pragma once
#include "messages/casino/records.h"
#include "practice/game/casino.h"

namespace practice {
// What a closed hand has brought the player: experience, levels and their awards.
struct Progress {
    Progress(PlayerRow& player, Standing& standing, Long playerPoints, Long gamePoints); // gives him all that

    MetaGameDataUpdate record(Session& session) const; // for the reply to a collect; the client then knows its new bets
    void tell(Sessions& sessions, Session& session) const; // sends the events for a hand that was lost

    int game;
    int playerFrom, gameFrom; // levels before
    int playerTo, gameTo; // and after
    Long balance, playerExperience, gameExperience;
};
// Returns the bets that the client has to add to its list, and remembers in the session that the client knows them.
Longs newBets(Session& session, int playerLevel);
}
