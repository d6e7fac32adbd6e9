#pragma once
#include "messages/casino/events.h"
#include "practice/accounts.h"
#include "practice/game/sessions.h"
#include "practice/rules/shuffler.h"
#include "practice/switches/faults.h"

namespace practice {
inline PlayerUpdatedEvent balanceEvent(const PlayerRow& player)
{
    PlayerUpdatedEvent event;
    event.credits = player.balance;
    return event;
}

// What all parts of the game server share.
struct Casino {
    Casino(Database& data_, Loop& loop_, const ServerSettings& settings_)
        : settings(settings_)
        , loop(loop_)
        , data(data_)
        , accounts(data_, loop_.clock(), settings_)
        , sessions(data_, loop_)
        , shuffler(settings_.seed)
    {
        data.makeTable<Standing>();
        data.makeTable<NoticeRow>();
        data.run("CREATE INDEX IF NOT EXISTS noticesOfUser ON notices (user, state)");
    }

    Long now() const { return loop.clock().sinceEpoch(); }
    PlayerRow player(Long user); // throws a Refusal when there is none
    Standing standing(Long user, int game);
    std::vector<Standing> standings(Long user); // in games 1 to 8
    void requireDeveloper(Long user, int refusal);

    const ServerSettings& settings;
    Loop& loop;
    Database& data;
    Accounts accounts;
    Sessions sessions;
    Shuffler shuffler;

    // For tests.
    std::map<Long, Shorts> cardsForNextDeal; // by user
    Faults faults;
};
}
