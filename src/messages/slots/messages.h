#pragma once
#include "messages/slots/records.h"
#include "wire/envelope.h"

struct SlotInitResponse : Response, SlotReels {
    std::optional<GameInitContext> casinoContext;
    template <class M = SlotInitResponse> static constexpr auto fields()
    {
        return std::tuple_cat(M::SlotReels::fields(), std::tuple{optional<Record>("B", &M::casinoContext)});
    }
};
struct SlotInitRequest {
    static constexpr MessageType MESSAGE_TYPE{-1, "SlotInit"};
    using Reply = SlotInitResponse;
    int gameId = 0;
    template <class M = SlotInitRequest> static constexpr auto fields() { return std::tuple{required<Short>("D", &M::gameId)}; }
};

// How the player has started the spin.
struct SlotSpinContext {
    bool maxBetUsed = false, spacebarUsed = false, isAutoPlay = false;
    template <class M = SlotSpinContext> static constexpr auto fields()
    {
        return std::tuple{
            required<bool>("13", &M::maxBetUsed), required<bool>("14", &M::spacebarUsed), required<bool>("15", &M::isAutoPlay)};
    }
};

struct SlotSpinResponse : Response, SpinResult {
    using SpinResult::fields;
};
struct SlotSpinRequest {
    static constexpr MessageType MESSAGE_TYPE{-2, "SlotSpin", MessageType::DoNotSendAgain};
    using Reply = SlotSpinResponse;
    int gameId = 0;
    std::optional<SlotBet> bet;
    int baseChoice = -1, bonusChoice = -1;
    std::optional<bool> isBonus;
    std::optional<SlotGaffe> gaffe;
    std::optional<SlotSpinContext> casinoContext;
    template <class M = SlotSpinRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Record>("B", &M::casinoContext), required<Short>("D", &M::gameId),
            optional<Integer>("AG", &M::baseChoice), optional<Integer>("AH", &M::bonusChoice), optional<bool>("W", &M::isBonus),
            optional<Record>("T", &M::bet), optional<Record>("U", &M::gaffe)};
    }
};

// The part of an earlier request that the history keeps.
struct OriginalSlotSpin {
    int gameId = 0;
    std::optional<SlotBet> bet;
    template <class M = OriginalSlotSpin> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::gameId), optional<Record>("T", &M::bet)};
    }
};
struct SpinHistoryEntry {
    std::int64_t date = 0; // milliseconds since 1970
    std::int64_t startBalance = 0, totalBet = 0, totalWin = 0;
    int gameId = 0;
    std::vector<SpinRecord> spinRecords;
    std::optional<OriginalSlotSpin> originalSlotSpinRequest;
    template <class M = SpinHistoryEntry> static constexpr auto fields()
    {
        return std::tuple{required<Long>("s", &M::date), required<Long>("t", &M::startBalance), required<Long>("G", &M::totalBet),
            required<Long>("u", &M::totalWin), required<Short>("D", &M::gameId), required<Records>("2", &M::spinRecords),
            optional<Record>("AA", &M::originalSlotSpinRequest)};
    }
};
struct SpinHistoryResponse : Response {
    std::vector<SpinHistoryEntry> spinHistory;
    template <class M = SpinHistoryResponse> static constexpr auto fields()
    {
        return std::tuple{required<Records>("v", &M::spinHistory)};
    }
};
struct SpinHistoryRequest {
    static constexpr MessageType MESSAGE_TYPE{-14, "SpinHistory"};
    using Reply = SpinHistoryResponse;
    int maxRecords = 10, gameId = -1; // -1: of all games
    std::string externalTransactionId;
    template <class M = SpinHistoryRequest> static constexpr auto fields()
    {
        return std::tuple{required<Short>("w", &M::maxRecords), optional<Short>("D", &M::gameId),
            optional<std::string>("y", &M::externalTransactionId)};
    }
};
