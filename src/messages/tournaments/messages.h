#pragma once
#include "messages/casino/player.h"
#include "messages/slots/records.h"
#include "messages/tournaments/records.h"
#include "wire/envelope.h"

// The players on a tournament's board.
struct TournamentExtraData {
    std::vector<PlayerRecord> players;
    template <class M = TournamentExtraData> static constexpr auto fields()
    {
        return std::tuple{optional<Records>("61", &M::players)};
    }
};

struct GetTournamentsResponse : Response {
    std::vector<Tournament> tournaments;
    template <class M = GetTournamentsResponse> static constexpr auto fields()
    {
        return std::tuple{required<Records>("AP", &M::tournaments)};
    }
};
struct GetTournamentsRequest {
    static constexpr MessageType MESSAGE_TYPE{-24, "GetTournaments"};
    using Reply = GetTournamentsResponse;
    static constexpr auto fields() { return std::tuple{}; }
};

struct JoinTournamentResponse : Response {
    std::int64_t tournamentInstanceId = 0;
    int spinsRemaining = 0;
    std::int64_t score = 0;
    int playerCount = 0;
    std::int64_t credits = -1; // the new balance
    TournamentSnapshot tournamentSnapshot;
    TournamentSlotGame gameDetails;
    std::optional<TournamentExtraData> casinoContext;
    template <class M = JoinTournamentResponse> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<Short>("AV", &M::spinsRemaining),
            required<Long>("AX", &M::score), required<Short>("AY", &M::playerCount), optional<Long>("9", &M::credits),
            required<Record>("CA", &M::tournamentSnapshot), required<Record>("BG", &M::gameDetails),
            optional<Record>("B", &M::casinoContext)};
    }
};
struct JoinTournamentRequest {
    static constexpr MessageType MESSAGE_TYPE{-25, "JoinTournament", MessageType::DoNotSendAgain};
    using Reply = JoinTournamentResponse;
    std::string tournamentId;
    int gameId = -1;
    std::int64_t tournamentInstanceId = -1;
    template <class M = JoinTournamentRequest> static constexpr auto fields()
    {
        return std::tuple{optional<std::string>("AQ", &M::tournamentId), optional<Short>("D", &M::gameId),
            optional<Long>("AW", &M::tournamentInstanceId)};
    }
};

struct LeaveTournamentResponse : Response { };
struct LeaveTournamentRequest {
    static constexpr MessageType MESSAGE_TYPE{-26, "LeaveTournament"};
    using Reply = LeaveTournamentResponse;
    std::int64_t tournamentInstanceId = 0;
    template <class M = LeaveTournamentRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId)};
    }
};

struct TournamentSlotInitResponse : Response, SlotReels {
    int multiplier = 0;
    std::int64_t totalBet = 0;
    double scoreMultiplier = 0;
    template <class M = TournamentSlotInitResponse> static constexpr auto fields()
    {
        return std::tuple_cat(std::tuple{required<Integer>("E", &M::multiplier), required<Long>("G", &M::totalBet),
                                  required<double>("BK", &M::scoreMultiplier)},
            M::SlotReels::fields());
    }
};
struct TournamentSlotInitRequest {
    static constexpr MessageType MESSAGE_TYPE{-34, "TournamentSlotInit"};
    using Reply = TournamentSlotInitResponse;
    int gameId = 0;
    std::int64_t tournamentInstanceId = 0;
    template <class M = TournamentSlotInitRequest> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::gameId), required<Long>("AW", &M::tournamentInstanceId)};
    }
};

struct TournamentSpinResponse : Response, SpinResult {
    using SpinResult::fields;
};
struct TournamentSpinRequest {
    static constexpr MessageType MESSAGE_TYPE{-27, "TournamentSpin", MessageType::DoNotSendAgain};
    using Reply = TournamentSpinResponse;
    std::int64_t tournamentInstanceId = 0;
    int gameId = 0, baseChoice = -1, bonusChoice = -1;
    std::optional<bool> isBonus;
    std::optional<SlotGaffe> gaffe;
    template <class M = TournamentSpinRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<Short>("D", &M::gameId),
            optional<Integer>("AG", &M::baseChoice), optional<Integer>("AH", &M::bonusChoice), optional<bool>("W", &M::isBonus),
            optional<Record>("U", &M::gaffe)};
    }
};

struct AcknowledgeTournamentSpinResponse : Response { };
struct AcknowledgeTournamentSpinRequest {
    static constexpr MessageType MESSAGE_TYPE{-29, "AcknowledgeTournamentSpin"};
    using Reply = AcknowledgeTournamentSpinResponse;
    std::int64_t tournamentInstanceId = 0;
    template <class M = AcknowledgeTournamentSpinRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId)};
    }
};

struct PlayerTournamentStatusResponse : Response {
    TournamentState state = TournamentState::None;
    std::int64_t score = 0, pendingResult = 0;
    int spinCount = 0;
    std::int64_t creditsWon = -1;
    int rank = -1;
    template <class M = PlayerTournamentStatusResponse> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("AC", &M::state), required<Long>("AX", &M::score),
            required<Long>("BE", &M::pendingResult), required<Short>("AV", &M::spinCount), optional<Long>("Z", &M::creditsWon),
            optional<Short>("BA", &M::rank)};
    }
};
struct PlayerTournamentStatusRequest {
    static constexpr MessageType MESSAGE_TYPE{-28, "PlayerTournamentStatus"};
    using Reply = PlayerTournamentStatusResponse;
    std::int64_t tournamentInstanceId = 0, playerId = 0;
    template <class M = PlayerTournamentStatusRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<Long>("AZ", &M::playerId)};
    }
};

struct GetPlayerTournamentsResponse : Response {
    std::vector<PlayerTournament> tournaments;
    template <class M = GetPlayerTournamentsResponse> static constexpr auto fields()
    {
        return std::tuple{required<Records>("AP", &M::tournaments)};
    }
};
struct GetPlayerTournamentsRequest {
    static constexpr MessageType MESSAGE_TYPE{-32, "GetPlayerTournaments"};
    using Reply = GetPlayerTournamentsResponse;
    std::int64_t playerId = 0;
    TournamentState state = TournamentState::None; // None means any state
    template <class M = GetPlayerTournamentsRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AZ", &M::playerId), optional<std::string>("AC", &M::state)};
    }
};

struct GetTournamentSnapshotResponse : Response {
    TournamentSnapshot tournamentSnapshot;
    std::optional<TournamentExtraData> casinoContext;
    template <class M = GetTournamentSnapshotResponse> static constexpr auto fields()
    {
        return std::tuple{required<Record>("CA", &M::tournamentSnapshot), optional<Record>("B", &M::casinoContext)};
    }
};
struct GetTournamentSnapshotRequest {
    static constexpr MessageType MESSAGE_TYPE{-35, "GetTournamentSnapshot"};
    using Reply = GetTournamentSnapshotResponse;
    std::int64_t tournamentInstanceId = 0;
    template <class M = GetTournamentSnapshotRequest> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId)};
    }
};

struct ClaimTournamentWinningsResponse : Response {
    std::int64_t credits = 0; // the new balance
    std::optional<MetaGameDataUpdate> casinoContext;
    template <class M = ClaimTournamentWinningsResponse> static constexpr auto fields()
    {
        return std::tuple{required<Long>("9", &M::credits), optional<Record>("B", &M::casinoContext)};
    }
};
struct ClaimTournamentWinningsRequest {
    static constexpr MessageType MESSAGE_TYPE{-23, "ClaimTournamentWinnings"};
    using Reply = ClaimTournamentWinningsResponse;
    std::string notificationId;
    template <class M = ClaimTournamentWinningsRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("AD", &M::notificationId)};
    }
};

struct ActiveTournamentStatusEvent {
    static constexpr MessageType MESSAGE_TYPE{-30, "ActiveTournamentStatusEvent"};
    std::int64_t tournamentInstanceId = 0;
    std::vector<TournamentScoreEntry> scores;
    std::vector<TournamentBigWin> bigWins;
    int rank = -1;
    std::optional<TournamentExtraData> casinoContext;
    template <class M = ActiveTournamentStatusEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<Records>("BB", &M::scores),
            optional<Records>("BD", &M::bigWins), optional<Short>("BA", &M::rank), optional<Record>("B", &M::casinoContext)};
    }
};
struct PassiveTournamentStatusEvent {
    static constexpr MessageType MESSAGE_TYPE{-31, "PassiveTournamentStatusEvent"};
    std::int64_t tournamentInstanceId = 0;
    int rank = 0;
    template <class M = PassiveTournamentStatusEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), required<Short>("BA", &M::rank)};
    }
};
struct InProgressTournamentEvent {
    static constexpr MessageType MESSAGE_TYPE{-33, "InProgressTournamentEvent"};
    std::int64_t tournamentInstanceId = 0;
    std::string name;
    std::optional<std::int64_t> pendingResult;
    std::string sessionId;
    template <class M = InProgressTournamentEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("AW", &M::tournamentInstanceId), optional<std::string>("i", &M::name),
            optional<Long>("BE", &M::pendingResult), optional<std::string>("AI", &M::sessionId)};
    }
};
struct TournamentJoinableEvent {
    static constexpr MessageType MESSAGE_TYPE{-50, "TournamentJoinableEvent"};
    std::string tournamentId;
    bool joinable = false;
    template <class M = TournamentJoinableEvent> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("AQ", &M::tournamentId), required<bool>("CM", &M::joinable)};
    }
};
