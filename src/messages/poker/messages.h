#pragma once
#include "messages/engine/game.h"
#include "messages/poker/records.h"

// The messages of one hand of video poker, in the order of their use. `gaffe` names the cards that a developer wants.

struct VPInitResponse : Response {
    int bet = -1; // if above 0, this bet and all higher ones win the bonus
    std::vector<VPPayline> paylines;
    std::vector<int> wildCards;
    std::optional<GameInitContext> casinoContext;
    template <class M = VPInitResponse> static constexpr auto fields()
    {
        return std::tuple{required<Integer>("T", &M::bet), required<Records>("g", &M::paylines),
            optional<Shorts>("W", &M::wildCards), optional<Record>("B", &M::casinoContext)};
    }
};
struct VPInitRequest {
    static constexpr MessageType MESSAGE_TYPE{-9, "VPInit"};
    using Reply = VPInitResponse;
    int gameId = 0;
    template <class M = VPInitRequest> static constexpr auto fields() { return std::tuple{required<Short>("D", &M::gameId)}; }
};

struct VPListGamesResponse : Response {
    std::vector<GameInstance> gameList;
    template <class M = VPListGamesResponse> static constexpr auto fields()
    {
        return std::tuple{required<Records>("c", &M::gameList)};
    }
};
struct VPListGamesRequest {
    static constexpr MessageType MESSAGE_TYPE{-13, "VPListGames"};
    using Reply = VPListGamesResponse;
    std::optional<bool> complete; // false: only the unfinished ones
    template <class M = VPListGamesRequest> static constexpr auto fields()
    {
        return std::tuple{optional<bool>("r", &M::complete)};
    }
};

struct VPGameStateResponse : Response, VPGameState {
    using VPGameState::fields;
};
struct VPGameStateRequest {
    static constexpr MessageType MESSAGE_TYPE{-12, "VPGameState"};
    using Reply = VPGameStateResponse;
    std::string gameInstanceId;
    template <class M = VPGameStateRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId)};
    }
};

// Asks for the state of a hand that belongs to no game session. The hand then belongs to the session that has asked.
using VPResumeGameResponse = VPGameStateResponse;
struct VPResumeGameRequest {
    static constexpr MessageType MESSAGE_TYPE{-18, "VPResumeGame"};
    using Reply = VPResumeGameResponse;
    std::string gameInstanceId;
    template <class M = VPResumeGameRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId)};
    }
};

struct VPDealResponse : Response {
    std::string gameInstanceId;
    std::vector<int> hand;
    int handType = -1; // the type of hand that these cards already make
    std::optional<VPDealContext> casinoContext;
    template <class M = VPDealResponse> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), required<Shorts>("o", &M::hand),
            optional<Byte>("p", &M::handType), optional<Record>("B", &M::casinoContext)};
    }
};
// A server may take a second bet for a deal that comes twice.
struct VPDealRequest {
    static constexpr MessageType MESSAGE_TYPE{-10, "VPDeal", MessageType::DoNotSendAgain};
    using Reply = VPDealResponse;
    int gameId = 0;
    std::int64_t bet = 0;
    std::optional<std::vector<int>> gaffe;
    template <class M = VPDealRequest> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::gameId), required<Long>("T", &M::bet), optional<Shorts>("U", &M::gaffe)};
    }
};

struct VPDrawResponse : Response {
    std::vector<int> hand;
    std::int64_t creditsWon = 0;
    int handType = -1;
    std::vector<int> winningCards;
    template <class M = VPDrawResponse> static constexpr auto fields()
    {
        return std::tuple{required<Shorts>("o", &M::hand), optional<Long>("Z", &M::creditsWon), optional<Byte>("p", &M::handType),
            optional<Shorts>("1", &M::winningCards)};
    }
};
struct VPDrawRequest {
    static constexpr MessageType MESSAGE_TYPE{-11, "VPDraw"};
    using Reply = VPDrawResponse;
    std::string gameInstanceId;
    std::optional<std::vector<int>> hand; // this client never sends it
    std::optional<std::vector<int>> hold; // positions, ascending
    std::optional<std::vector<int>> gaffe;
    std::optional<VPDrawData> casinoContext;
    template <class M = VPDrawRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), optional<Shorts>("o", &M::hand),
            optional<std::vector<Byte>>("AN", &M::hold), optional<Shorts>("U", &M::gaffe),
            optional<Record>("B", &M::casinoContext)};
    }
};

struct VPDoubleUpDealResponse : Response {
    int id = -1; // the dealer's open card
    template <class M = VPDoubleUpDealResponse> static constexpr auto fields()
    {
        return std::tuple{required<Short>("h", &M::id)};
    }
};
struct VPDoubleUpDealRequest {
    static constexpr MessageType MESSAGE_TYPE{-16, "VPDoubleUpDeal", MessageType::SendAgainInSession};
    using Reply = VPDoubleUpDealResponse;
    std::string gameInstanceId;
    std::optional<std::vector<int>> gaffe;
    template <class M = VPDoubleUpDealRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), optional<Shorts>("U", &M::gaffe)};
    }
};

struct VPDoubleUpSelectResponse : Response {
    bool wins = false;
    std::int64_t creditsWon = -1; // what can be collected now: 0 after a loss, the stake after a push (equal cards)
    std::vector<int> hand; // the cards at positions 1 to 4
    template <class M = VPDoubleUpSelectResponse> static constexpr auto fields()
    {
        return std::tuple{optional<bool>("1", &M::wins), required<Long>("Z", &M::creditsWon), required<Shorts>("o", &M::hand)};
    }
};
struct VPDoubleUpSelectRequest {
    static constexpr MessageType MESSAGE_TYPE{-17, "VPDoubleUpSelect", MessageType::SendAgainInSession};
    using Reply = VPDoubleUpSelectResponse;
    std::string gameInstanceId;
    int id = -1; // the position picked, 1 to 4
    template <class M = VPDoubleUpSelectRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), required<Byte>("h", &M::id)};
    }
};

struct VPCompleteGameResponse : Response {
    std::int64_t creditsWon = -1, credits = -1; // the amount collected, and the balance afterwards
    std::optional<MetaGameDataUpdate> casinoContext;
    template <class M = VPCompleteGameResponse> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("Z", &M::creditsWon), required<Long>("9", &M::credits), optional<Record>("B", &M::casinoContext)};
    }
};
struct VPCompleteGameRequest {
    static constexpr MessageType MESSAGE_TYPE{-15, "VPCompleteGame"};
    using Reply = VPCompleteGameResponse;
    std::string gameInstanceId;
    template <class M = VPCompleteGameRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId)};
    }
};

struct VpGameResumedEvent {
    static constexpr MessageType MESSAGE_TYPE{-21, "VpGameResumedEvent"};
    std::string gameInstanceId, session; // the game session that plays it now
    template <class M = VpGameResumedEvent> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), required<std::string>("f", &M::session)};
    }
};
struct VpGameAbandonedEvent {
    static constexpr MessageType MESSAGE_TYPE{-22, "VpGameAbandonedEvent"};
    std::string gameInstanceId;
    int gameId = -1;
    template <class M = VpGameAbandonedEvent> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("q", &M::gameInstanceId), required<Short>("D", &M::gameId)};
    }
};
