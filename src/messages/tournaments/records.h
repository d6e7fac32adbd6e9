#pragma once
#include "wire/message.h"
#include <array>

// A tournament is played in many instances, each with an id of its own. The slot machines that it is played on are not part of
// this client: what is not explained here has a meaning only for them and for the server.

enum class TournamentState { None, Active, Closed, Complete };
constexpr std::array<std::string_view, 4> namesOf(TournamentState)
{
    return {"", "ACTIVE", "CLOSED", "COMPLETE"};
}

// A game of a tournament and the bet that all its spins have.
struct TournamentSlotGame {
    int linesPlayed = -1, multiplier = 0;
    std::int64_t totalBet = 0;
    int gameId = 0;
    template <class M = TournamentSlotGame> static constexpr auto fields()
    {
        return std::tuple{optional<Integer>("F", &M::linesPlayed), required<Integer>("E", &M::multiplier),
            required<Long>("G", &M::totalBet), required<Short>("D", &M::gameId)};
    }
};

struct Tournament {
    std::string tournamentId, name, description;
    std::vector<TournamentSlotGame> gameList;
    std::int64_t cost = 0;
    std::vector<std::int64_t> topDownPrizes, bottomUpPrizes;
    int maxPlayers = 0, spinCount = 0;
    bool enabled = false;
    int theme = 0;
    std::int64_t minTime = 0, maxTime = 0;
    bool bestMatch = false, joinable = false;
    template <class M = Tournament> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("AQ", &M::tournamentId), required<std::string>("i", &M::name),
            optional<std::string>("AR", &M::description), required<Records>("c", &M::gameList), required<Long>("AS", &M::cost),
            required<Longs>("AT", &M::topDownPrizes), required<Longs>("BF", &M::bottomUpPrizes),
            required<Short>("AU", &M::maxPlayers), required<Short>("AV", &M::spinCount), required<bool>("b", &M::enabled),
            optional<Integer>("BH", &M::theme), required<Long>("BI", &M::minTime), required<Long>("BJ", &M::maxTime),
            optional<bool>("CB", &M::bestMatch), optional<bool>("CM", &M::joinable)};
    }
};

// How one player stands. -1 means that the server left out the value.
struct TournamentScoreEntry {
    std::int64_t playerId = 0, score = -1;
    int rank = -1;
    std::int64_t creditsWon = -1;
    int gameId = -1, spinCount = -1;
    template <class M = TournamentScoreEntry> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AZ", &M::playerId), required<Long>("AX", &M::score), optional<Short>("BA", &M::rank),
            optional<Long>("Z", &M::creditsWon), optional<Short>("D", &M::gameId), optional<Short>("AV", &M::spinCount)};
    }
};
struct TournamentScore { // part of the protocol, but in none of its messages
    std::int64_t playerId = 0, score = 0;
    template <class M = TournamentScore> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AZ", &M::playerId), required<Long>("AX", &M::score)};
    }
};

// The state of an instance at this moment. It does not tell the instance's id, which the receiver knows.
struct TournamentSnapshot {
    std::string name, state; // `state` is the text that the server has sent, such as ACTIVE
    std::int64_t timeRemaining = 0;
    std::string tournamentId;
    std::vector<TournamentScoreEntry> scores;
    std::vector<std::int64_t> topDownPrizes, bottomUpPrizes;
    int theme = -1;
    template <class M = TournamentSnapshot> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("i", &M::name), required<std::string>("AC", &M::state),
            required<Long>("BL", &M::timeRemaining), required<std::string>("AQ", &M::tournamentId),
            required<Records>("BB", &M::scores), required<Longs>("AT", &M::topDownPrizes),
            required<Longs>("BF", &M::bottomUpPrizes), optional<Integer>("BH", &M::theme)};
    }
};

// An instance in which a player takes part or has taken part.
struct PlayerTournament {
    std::int64_t tournamentInstanceId = 0;
    TournamentState state = TournamentState::None;
    std::int64_t score = 0;
    int spinCount = 0, gameId = 0;
    std::string tournamentId;
    std::int64_t creditsWon = -1;
    int rank = -1;
    std::string name, sessionId;
    std::optional<std::int64_t> endDate; // milliseconds since 1970
    template <class M = PlayerTournament> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<std::string>("AC", &M::state),
            required<Long>("AX", &M::score), required<Short>("AV", &M::spinCount), required<Short>("D", &M::gameId),
            required<std::string>("AQ", &M::tournamentId), optional<Long>("Z", &M::creditsWon), optional<Short>("BA", &M::rank),
            optional<std::string>("i", &M::name), optional<std::string>("AI", &M::sessionId), optional<Long>("BC", &M::endDate)};
    }
};

struct TournamentBigWin {
    std::int64_t playerId = 0;
    int gameId = 0;
    std::int64_t totalWin = 0;
    template <class M = TournamentBigWin> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("AZ", &M::playerId), required<Short>("D", &M::gameId), required<Long>("u", &M::totalWin)};
    }
};
