#pragma once
#include "messages/casino/records.h"
#include "wire/envelope.h"

enum class GameType { Slots, VideoPoker };

// One game of the server's catalogue.
struct GameRecord {
    static constexpr bool LEFT_OUT_IF_BROKEN = true;
    int id = 0;
    bool enabled = true;
    GameType type{-1}; // may be a number that GameType does not name
    std::optional<GameCasinoData> casinoContext;
    std::optional<GamePlayerData> playerContext;
    template <class M = GameRecord> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::id), required<bool>("b", &M::enabled), required<Byte>("AE", &M::type),
            optional<Record>("d", &M::casinoContext), alsoReadFrom<Record>("B", &M::casinoContext),
            optional<Record>("e", &M::playerContext)};
    }
};

// One unfinished hand.
struct GameInstance {
    std::string gameInstanceId;
    int gameId = -1;
    std::string session; // the game session that plays the hand; empty if there is none
    template <class M = GameInstance> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::gameId), required<std::string>("q", &M::gameInstanceId),
            optional<std::string>("f", &M::session)};
    }
};

struct GameToggledEvent {
    static constexpr MessageType MESSAGE_TYPE{-6, "GameToggled"};
    int gameId = -1;
    bool enabled = true;
    template <class M = GameToggledEvent> static constexpr auto fields()
    {
        return std::tuple{required<Short>("D", &M::gameId), required<bool>("b", &M::enabled)};
    }
};
