#pragma once
#include "messages/casino/records.h"
#include "messages/slots/outcomes.h"

// This client has no slot machines: what is not explained here has a meaning only for them and for the server.

struct SlotBet {
    int multiplier = 0, linesPlayed = 0;
    std::int64_t totalBet = 0;
    template <class M = SlotBet> static constexpr auto fields()
    {
        return std::tuple{
            required<Integer>("E", &M::multiplier), required<Short>("F", &M::linesPlayed), required<Long>("G", &M::totalBet)};
    }
};

// With this a developer chooses what a spin brings. Only the server knows the meaning of the values.
struct SlotGaffe {
    std::optional<std::vector<int>> stops, bonusStops;
    std::optional<std::vector<Byte>> symbols, replacement, bonusSymbols, bonusReplacement;
    std::optional<std::string> option, bonusOption;
    template <class M = SlotGaffe> static constexpr auto fields()
    {
        return std::tuple{optional<Integers>("H", &M::stops), optional<Integers>("I", &M::bonusStops),
            optional<std::vector<Byte>>("J", &M::symbols), optional<std::vector<Byte>>("V", &M::replacement),
            optional<std::vector<Byte>>("K", &M::bonusSymbols), optional<std::vector<Byte>>("L", &M::bonusReplacement),
            optional<std::string>("M", &M::option), optional<std::string>("N", &M::bonusOption)};
    }
};

struct SlotSymbol {
    int id = 0;
    std::string name;
    int basicType = 0, quantity = 0, wildQuantity = 0;
    template <class M = SlotSymbol> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("h", &M::id), required<std::string>("i", &M::name), required<Byte>("j", &M::basicType),
            required<Byte>("k", &M::quantity), required<Byte>("l", &M::wildQuantity)};
    }
};

// A machine as it stands before the first spin.
struct SlotReels {
    std::optional<std::vector<int>> defaultReelStops, defaultBonusReelStops;
    std::optional<Jagged2D> reelStrips, bonusReelStrips;
    std::optional<Jagged3D> auxBonusReelStrips;
    std::optional<Jagged2D> paylines;
    std::optional<std::vector<SlotSymbol>> symbols;
    template <class M = SlotReels> static constexpr auto fields()
    {
        return std::tuple{optional<Integers>("3", &M::defaultReelStops), optional<Integers>("4", &M::defaultBonusReelStops),
            optional<std::vector<Byte>>("5", &M::reelStrips), optional<std::vector<Byte>>("8", &M::bonusReelStrips),
            optional<std::vector<Byte>>("AJ", &M::auxBonusReelStrips), optional<std::vector<Byte>>("g", &M::paylines),
            optional<Records>("J", &M::symbols)};
    }
};

// One turn of the reels. A spin may consist of several.
struct SpinRecord {
    std::optional<std::vector<int>> stops;
    std::optional<std::vector<Byte>> replacement;
    bool isBonus = false, bonusTriggered = false, tumblingOccurs = false, respinTriggered = false, isRespin = false;
    std::int64_t creditsWon = 0;
    int spinsWon = 0;
    std::vector<SlotOutcome> wins;
    std::optional<MetaGameDataUpdate> casinoContext;
    template <class M = SpinRecord> static constexpr auto fields()
    {
        return std::tuple{alsoReadFrom<Record>("d", &M::casinoContext), optional<Record>("B", &M::casinoContext),
            optional<std::vector<Byte>>("V", &M::replacement), optional<Integers>("H", &M::stops),
            required<bool>("W", &M::isBonus), required<bool>("X", &M::bonusTriggered), required<bool>("Y", &M::tumblingOccurs),
            required<Long>("Z", &M::creditsWon), required<Short>("0", &M::spinsWon), required<bool>("m", &M::isRespin),
            required<bool>("n", &M::respinTriggered), required<Records>("1", &M::wins)};
    }
};

struct SpinResult {
    std::int64_t startingCredits = 0, credits = 0; // the balance before and after
    std::int64_t totalCreditsWon = -1;
    int totalSpinsWon = -1;
    std::vector<SpinRecord> spinRecords;
    template <class M = SpinResult> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("t", &M::startingCredits), required<Long>("9", &M::credits),
            required<Long>("6", &M::totalCreditsWon), required<Integer>("7", &M::totalSpinsWon),
            required<Records>("2", &M::spinRecords)};
    }
};
