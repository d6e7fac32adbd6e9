#pragma once
#include "messages/casino/records.h"
#include "wire/envelope.h"

struct LobbyUpdateEvent {
    static constexpr MessageType MESSAGE_TYPE{4, "LobbyUpdateEvent"};
    std::int64_t credits = -1; // the balance
    int lobbySpins = -1; // all that the player has
    std::int64_t secondsToCoins = -1, secondsToSpins = -1;
    std::vector<PlayerCardGame> gamesUpdated; // with their waiting lobby credits
    std::optional<Harvest> harvest;
    template <class M = LobbyUpdateEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("A", &M::credits), optional<Integer>("d", &M::lobbySpins),
            optional<Long>("j", &M::secondsToCoins), optional<Long>("k", &M::secondsToSpins),
            alwaysWritten<Records>("e", &M::gamesUpdated), optional<Record>("u", &M::harvest)};
    }
};

struct VPGameNotNewEvent {
    static constexpr MessageType MESSAGE_TYPE{5, "VPGameNotNewEvent"};
    int gameId = -1;
    template <class M = VPGameNotNewEvent> static constexpr auto fields() { return std::tuple{required<Short>("G", &M::gameId)}; }
};

struct GameLevelUpEvent {
    static constexpr MessageType MESSAGE_TYPE{6, "GameLevelUpEvent"};
    std::int64_t credits = 0; // the award, to be added to the balance
    int lobbySpins = 0, gameLevel = 0, gameId = 0; // the spins are an award, too
    std::int64_t harvest = -1; // lobby credits per round at the new level
    std::vector<std::int64_t> gameLevelThresholds; // the client appends these to its list
    template <class M = GameLevelUpEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("A", &M::credits), required<Integer>("d", &M::lobbySpins),
            required<Integer>("E", &M::gameLevel), required<Short>("G", &M::gameId), optional<Long>("u", &M::harvest),
            required<Longs>("L", &M::gameLevelThresholds)};
    }
};

struct PlayerLevelUpEvent {
    static constexpr MessageType MESSAGE_TYPE{7, "PlayerLevelUpEvent"};
    std::int64_t credits = 0; // the award, to be added to the balance
    int lobbySpins = 0, playerLevel = 0; // the spins are an award, too
    // The client appends these to its lists.
    std::vector<std::int64_t> playerLevelThresholds, betMultipliers, vpBetMultipliers;
    std::int64_t playerExperience = -1;
    template <class M = PlayerLevelUpEvent> static constexpr auto fields()
    {
        return std::tuple{required<Long>("A", &M::credits), required<Integer>("d", &M::lobbySpins),
            required<Integer>("D", &M::playerLevel), required<Longs>("K", &M::playerLevelThresholds),
            optional<Integers>("l", &M::betMultipliers), optional<Integers>("m", &M::vpBetMultipliers),
            optional<Long>("B", &M::playerExperience)};
    }
};

struct PlayerUpdatedEvent {
    static constexpr MessageType MESSAGE_TYPE{8, "PlayerUpdatedEvent"};
    std::int64_t credits = -1; // the balance
    int gameId = -1;
    std::int64_t gameExperience = -1, playerExperience = -1;
    template <class M = PlayerUpdatedEvent> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("A", &M::credits), optional<Short>("G", &M::gameId),
            optional<Long>("C", &M::gameExperience), optional<Long>("B", &M::playerExperience)};
    }
};

struct VpSkinUnlockedEvent {
    static constexpr MessageType MESSAGE_TYPE{11, "VpSkinUnlockedEvent"};
    int vpSkins = -1; // the id of one theme
    template <class M = VpSkinUnlockedEvent> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("o", &M::vpSkins)};
    }
};

struct GameStateChangedEvent {
    static constexpr MessageType MESSAGE_TYPE{12, "GameStateChangedEvent"};
    int gameId = -1;
    std::optional<GameState> gameState;
    int duration = -1, previewLevelTarget = -1;
    template <class M = GameStateChangedEvent> static constexpr auto fields()
    {
        return std::tuple{optional<Short>("G", &M::gameId), optional<Short>("v", &M::gameState),
            optional<Integer>("23", &M::duration), optional<Integer>("y", &M::previewLevelTarget)};
    }
};
