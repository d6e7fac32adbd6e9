#pragma once
#include "wire/envelope.h"

// Messages of the lobby's own slot machine, of prizes to pick, and of games and themes that a notification opens.
// `notification` is the id of that notification, and `lobbySpins` are those that the player has won. Only the server knows what
// the numbers in `lobbyAward` and `reward` mean.

struct SpinLobbySlotResponse : Response {
    std::int64_t creditsWon = -1, credits = -1; // `credits` is the new balance
    int lobbySpins = -1, lobbyAward = -1;
    std::vector<int> reelStops;
    template <class M = SpinLobbySlotResponse> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("4", &M::creditsWon), optional<Long>("A", &M::credits),
            required<Integer>("d", &M::lobbySpins), required<Byte>("r", &M::lobbyAward), required<Integers>("3", &M::reelStops)};
    }
};
struct SpinLobbySlotRequest {
    static constexpr MessageType MESSAGE_TYPE{2, "SpinLobbySlot", MessageType::DoNotSendAgain};
    using Reply = SpinLobbySlotResponse;
    int lobbyAward = -1;
    template <class M = SpinLobbySlotRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Byte>("r", &M::lobbyAward)};
    }
};

struct InitLobbySlotResponse : Response {
    std::vector<int> reelStops;
    Jagged2D reelStrips;
    template <class M = InitLobbySlotResponse> static constexpr auto fields()
    {
        return std::tuple{required<Integers>("3", &M::reelStops), required<Integers>("2", &M::reelStrips)};
    }
};
struct InitLobbySlotRequest {
    static constexpr MessageType MESSAGE_TYPE{13, "InitLobbySlot"};
    using Reply = InitLobbySlotResponse;
    static constexpr auto fields() { return std::tuple{}; }
};

struct PickBonusCell {
    int index = 0, reward = 0;
    template <class M = PickBonusCell> static constexpr auto fields()
    {
        return std::tuple{required<Short>("10", &M::index), required<Short>("0", &M::reward)};
    }
};
struct PickAPrizeLegendEntry {
    int reward = 0;
    std::int64_t quantity = 0;
    template <class M = PickAPrizeLegendEntry> static constexpr auto fields()
    {
        return std::tuple{required<Short>("0", &M::reward), required<Long>("12", &M::quantity)};
    }
};

struct LoadPickBonusResponse : Response {
    std::vector<PickBonusCell> cellsChosen;
    std::vector<PickAPrizeLegendEntry> legend;
    template <class M = LoadPickBonusResponse> static constexpr auto fields()
    {
        return std::tuple{optional<Records>("5", &M::cellsChosen), required<Records>("9", &M::legend)};
    }
};
struct LoadPickBonusRequest {
    static constexpr MessageType MESSAGE_TYPE{14, "LoadPickBonus"};
    using Reply = LoadPickBonusResponse;
    std::string notification;
    int gaffe = -1; // see casino/gaffe.h
    template <class M = LoadPickBonusRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("t", &M::notification), optional<Short>("z", &M::gaffe)};
    }
};

struct PlayPickBonusResponse : Response {
    PickBonusCell cell;
    int reward = -1;
    std::int64_t creditsWon = -1, credits = -1; // `credits` is the new balance
    int lobbySpins = -1;
    std::vector<int> remainingCells;
    template <class M = PlayPickBonusResponse> static constexpr auto fields()
    {
        return std::tuple{required<Record>("5", &M::cell), optional<Short>("0", &M::reward), optional<Long>("4", &M::creditsWon),
            optional<Long>("A", &M::credits), optional<Integer>("d", &M::lobbySpins), optional<Shorts>("17", &M::remainingCells)};
    }
};
struct PlayPickBonusRequest {
    static constexpr MessageType MESSAGE_TYPE{15, "PlayPickBonus"};
    using Reply = PlayPickBonusResponse;
    std::string notification;
    int index = 0;
    template <class M = PlayPickBonusRequest> static constexpr auto fields()
    {
        return std::tuple{required<std::string>("t", &M::notification), required<Short>("10", &M::index)};
    }
};

struct BonusCompleteResponse : Response { };
struct BonusCompleteRequest {
    static constexpr MessageType MESSAGE_TYPE{17, "BonusComplete"};
    using Reply = BonusCompleteResponse;
    static constexpr auto fields() { return std::tuple{}; }
};

struct SlotGameUnlockResponse : Response { };
struct SlotGameUnlockRequest {
    static constexpr MessageType MESSAGE_TYPE{16, "SlotGameUnlock"};
    using Reply = SlotGameUnlockResponse;
    std::string notification;
    int gameId = -1;
    template <class M = SlotGameUnlockRequest> static constexpr auto fields()
    {
        return std::tuple{optional<std::string>("t", &M::notification), required<Short>("G", &M::gameId)};
    }
};

struct PreviewGameResponse : Response {
    int gameId = -1, duration = -1;
    template <class M = PreviewGameResponse> static constexpr auto fields()
    {
        return std::tuple{required<Short>("G", &M::gameId), required<Integer>("23", &M::duration)};
    }
};
struct PreviewGameRequest {
    static constexpr MessageType MESSAGE_TYPE{20, "PreviewGame"};
    using Reply = PreviewGameResponse;
    int gameId = -1;
    std::string notification;
    template <class M = PreviewGameRequest> static constexpr auto fields()
    {
        return std::tuple{optional<Short>("G", &M::gameId), optional<std::string>("t", &M::notification)};
    }
};

struct PickVpSkinUnlockResponse : Response { };
struct PickVpSkinUnlockRequest {
    static constexpr MessageType MESSAGE_TYPE{10, "PickVpSkinUnlock"};
    using Reply = PickVpSkinUnlockResponse;
    int vpSkins = -1; // the id of one theme
    std::string notification;
    bool gaffe = false; // true for a developer, who needs no notification
    template <class M = PickVpSkinUnlockRequest> static constexpr auto fields()
    {
        return std::tuple{
            required<Byte>("o", &M::vpSkins), optional<std::string>("t", &M::notification), optional<bool>("z", &M::gaffe)};
    }
};
