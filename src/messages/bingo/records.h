#pragma once
#include "wire/message.h"

// Indices count from 0: those of spaces within their card, those of cards within the player's cards. A daub marks a space.
// This client has no bingo game: what is not explained here has a meaning only for that game and for the server.

struct BingoLoot {
    enum Type { Experience = 1, Treasure = 2, Coins = 3 };
    int type = 0;
    std::int64_t quantity = 1;
    template <class M = BingoLoot> static constexpr auto fields()
    {
        return std::tuple{required<Short>("AE", &M::type), optional<Long>("k", &M::quantity)};
    }
};

struct BingoSpace {
    int value = 0;
    bool locked = false;
    std::optional<std::vector<BingoLoot>> loot;
    template <class M = BingoSpace> static constexpr auto fields()
    {
        return std::tuple{required<Short>("BW", &M::value), optional<bool>("CI", &M::locked), optional<Records>("BS", &M::loot)};
    }
};

struct BingoCard {
    int width = 0, height = 0;
    bool locked = false;
    std::vector<BingoSpace> spaces;
    template <class M = BingoCard> static constexpr auto fields()
    {
        return std::tuple{required<Short>("BU", &M::width), required<Short>("BV", &M::height), optional<bool>("CI", &M::locked),
            required<Records>("BQ", &M::spaces)};
    }
};

struct BingoCall {
    int type = 0, value = 0;
    template <class M = BingoCall> static constexpr auto fields()
    {
        return std::tuple{required<Short>("AE", &M::type), required<Short>("BW", &M::value)};
    }
};

struct BingoGameState {
    bool started = false;
    std::int64_t timeToStart = -1;
    int bingos = -1;
    std::vector<BingoCall> calls;
    template <class M = BingoGameState> static constexpr auto fields()
    {
        return std::tuple{required<bool>("CH", &M::started), optional<Long>("CG", &M::timeToStart),
            optional<Integer>("BX", &M::bingos), optional<Records>("CF", &M::calls)};
    }
};

// All kinds of power-ups name the spaces on which they act.
enum class BingoPowerupType { RandomDaub = -1, CoinPowerup = 1, TreasurePowerup = 2 };
struct BingoPowerupSpace {
    int cardIndex = 0, spaceIndex = 0;
    template <class M = BingoPowerupSpace> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("E", &M::cardIndex), required<Short>("F", &M::spaceIndex)};
    }
};
struct BingoPowerup {
    std::vector<BingoPowerupSpace> spaces;
    template <class M = BingoPowerup> static constexpr auto fields() { return std::tuple{required<Records>("D", &M::spaces)}; }
};
