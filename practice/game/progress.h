#pragma once
#include "messages/casino/records.h"
#include "practice/game/casino.h"

namespace practice {
// What a closed hand did for the player: experience, levels and their awards.
struct Progress {
    explicit Progress(const PlayedHand& hand);

    MetaGameDataUpdate record(Session& session) const; // for the reply to a collect
    void tell(Sessions& sessions, Session& session) const; // events for a hand that was lost
    Long awards() const;

    int game;
    Long playerExperience, gameExperience;
    int playerFrom, playerTo, gameFrom, gameTo; // levels before and after
};
Longs newBets(Session& session, int playerLevel); // that its client does not know yet: it only ever adds to its list
}
