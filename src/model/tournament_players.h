#pragma once
#include "messages/casino/player.h"
#include "messages/tournaments/records.h"

struct TournamentPlayer : TournamentScoreEntry {
    std::optional<PlayerRecord> player = {}; // once the server has told who takes part
    std::int64_t lastUpdated = -1; // a time of Clock::now()
};

// The board of one instance of a tournament, put together from what messages tell of it.
class TournamentPlayers final {
public:
    const std::vector<TournamentPlayer>& all() const { return m_all; } // in the order in which they came, or were sorted
    TournamentPlayer* entryById(std::int64_t playerId);
    void update(const TournamentScoreEntry& entry, std::int64_t now); // changes only the values that the server has sent
    void sort(); // the highest score first
    // Returns the player's place in all(), from 0. It is also 0 if he takes no part; only entryById() tells whether he does.
    int placeOf(std::int64_t playerId) const;

private:
    std::vector<TournamentPlayer> m_all;
};
