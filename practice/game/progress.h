#pragma once
#include "messages/casino/records.h"
#include "practice/game/casino.h"

namespace practice {
// What a closed hand did for the player: experience, levels and their awards.
struct Progress {
    explicit Progress(const PlayedHand& hand);

    MetaGameDataUpdate record() const; // for the reply to a collect
    void tell(Sessions& sessions, const Session& session) const; // events for a hand that was lost
    Long awards() const;

    int game;
    Long playerExperience, gameExperience;
    int playerFrom, playerTo, gameFrom, gameTo; // levels before and after
};
Longs newBets(int playerFrom, int playerTo);
}
