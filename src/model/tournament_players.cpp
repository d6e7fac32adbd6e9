#include "model/tournament_players.h"
#include <algorithm>

TournamentPlayer* TournamentPlayers::entryById(std::int64_t playerId)
{
    const auto found = std::find_if(m_all.begin(), m_all.end(), [=](const auto& held) { return held.playerId == playerId; });
    return found == m_all.end() ? nullptr : &*found;
}

void TournamentPlayers::update(const TournamentScoreEntry& entry, std::int64_t now)
{
    auto* held = entryById(entry.playerId);
    if (!held) {
        m_all.push_back({entry, {}, now});
        return;
    }
    const auto take = [&](auto& value, auto sent) {
        if (sent < 0 || sent == value)
            return;
        value = sent;
        held->lastUpdated = now;
    };
    take(held->creditsWon, entry.creditsWon);
    take(held->rank, entry.rank);
    take(held->score, entry.score);
    take(held->spinCount, entry.spinCount);
}

void TournamentPlayers::sort()
{
    std::stable_sort(m_all.begin(), m_all.end(), [](const auto& a, const auto& b) { return a.score > b.score; });
}

int TournamentPlayers::placeOf(std::int64_t playerId) const
{
    const auto found = std::find_if(m_all.begin(), m_all.end(), [=](const auto& held) { return held.playerId == playerId; });
    return found == m_all.end() ? 0 : static_cast<int>(found - m_all.begin()); // 0 twice: see the header
}
