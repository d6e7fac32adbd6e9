#pragma once
#include "wire/message.h"

// The casino adds these records to the engine's games and hands. Money is in hundredths. -1 means that the server left out
// the value, and an empty list means that nothing has changed.
//
// Lobby credits, also called coins here, are a gift: every game gets some after each round, a fixed span of time. They wait there
// until the player collects them, which is a harvest. A lobby spin is one free turn of the lobby's own slot machine.
//
// `vpBetMultipliers` are the bets at the poker tables, `betMultipliers` those of the slot machines. A preview opens a locked game
// for a while; no screen shows its dates and its `duration`, and only the server knows their units.

enum class GameState { ComingSoon = 1, Locked, Unlocked, Preview };
enum class VPPlaySpeed { Normal, Fast, Turbo };
enum class VPAutoHoldBehavior { None = 0, OptimalStrategy = 2, AggressiveStrategy = 3 }; // the protocol has no 1

// The player's state in one game of the catalogue.
struct GamePlayerData {
    int gameLevel = 0;
    std::int64_t gameExperience = 0;
    bool isNew = false;
    GameState gameState{}; // any other number means that the game has no state
    int previewLevelTarget = -1, previewStartDate = -1, previewEndDate = -1, duration = -1;
    std::int64_t credits = 0; // lobby credits waiting to be collected
    std::int64_t lastPlayed = -1;
    std::vector<std::int64_t> gameLevelThresholds; // the current level lies between the last two
    template <class M = GamePlayerData> static constexpr auto fields()
    {
        return std::tuple{alwaysWritten<Integer>("E", &M::gameLevel), alwaysWritten<Long>("C", &M::gameExperience),
            alwaysWritten<bool>("h", &M::isNew), required<Short>("v", &M::gameState),
            optional<Short>("y", &M::previewLevelTarget), optional<Integer>("w", &M::previewStartDate),
            optional<Integer>("x", &M::previewEndDate), alwaysWritten<Long>("A", &M::credits),
            optional<Integer>("23", &M::duration), optional<Long>("46", &M::lastPlayed),
            alwaysWritten<Longs>("L", &M::gameLevelThresholds)};
    }
};

// The catalogue's facts about one game. Screens read only `comingSoon`.
struct GameCasinoData {
    bool comingSoon = false, highLimit = false;
    int reservedLevel = -1, partnerLogo = -1, featured = -1;
    std::int64_t facebookId = -1, liveDateTime = -1, betLevel = -1, minimumBet = -1;
    std::string name, languages, iOSMinVersion, androidMinVersion, facebookMinVersion, kindleMinVersion;
    std::vector<std::int64_t> betMultipliers;
    template <class M = GameCasinoData> static constexpr auto fields()
    {
        return std::tuple{alwaysWritten<bool>("H", &M::comingSoon), optional<bool>("11", &M::highLimit),
            optional<Integer>("67", &M::reservedLevel), optional<Long>("41", &M::facebookId),
            optional<Short>("42", &M::partnerLogo), optional<Long>("43", &M::liveDateTime), optional<Short>("44", &M::featured),
            optional<Long>("45", &M::betLevel), optional<Long>("53", &M::minimumBet), optional<std::string>("47", &M::name),
            optional<std::string>("56", &M::languages), optional<std::string>("60", &M::iOSMinVersion),
            optional<std::string>("58", &M::androidMinVersion), optional<std::string>("57", &M::facebookMinVersion),
            optional<std::string>("59", &M::kindleMinVersion), optional<Longs>("l", &M::betMultipliers)};
    }
};

// The player's video-poker settings.
struct VPConfig {
    VPAutoHoldBehavior autoHoldBehavior = VPAutoHoldBehavior::None;
    bool cardFlipAfterLose = false, doubleUpEnabled = false;
    int skin = 0, paytableType = 0;
    VPPlaySpeed speed = VPPlaySpeed::Normal;
    template <class M = VPConfig> static constexpr auto fields()
    {
        return std::tuple{alwaysWritten<Byte>("cp.f", &M::autoHoldBehavior), alwaysWritten<bool>("cp.e", &M::cardFlipAfterLose),
            alwaysWritten<bool>("cp.d", &M::doubleUpEnabled), alwaysWritten<Byte>("cp.c", &M::skin),
            alwaysWritten<Integer>("cp.a", &M::speed), alwaysWritten<Byte>("cp.b", &M::paytableType)};
    }
};

// A table theme that the server offers.
struct VPSkin {
    static constexpr bool LEFT_OUT_IF_BROKEN = true;
    int id = -1;
    std::string title, message; // keys of texts
    std::string backgroundColor; // such as 1A2B3C
    template <class M = VPSkin> static constexpr auto fields()
    {
        return std::tuple{required<Byte>("37", &M::id), required<std::string>("31", &M::title),
            alwaysWritten<std::string>("32", &M::message), required<std::string>("36", &M::backgroundColor)};
    }
};

struct LevelUpDetails {
    int level = -1, lobbySpins = -1;
    std::int64_t credits = -1;
    template <class M = LevelUpDetails> static constexpr auto fields()
    {
        return std::tuple{
            optional<Integer>("38", &M::level), optional<Integer>("d", &M::lobbySpins), optional<Long>("A", &M::credits)};
    }
};

// Tells what a finished hand changes besides the balance. Levels and experience replace the old values; lists are appended to
// those that the client has.
struct MetaGameDataUpdate {
    std::int64_t playerExperience = -1, gameExperience = -1;
    int playerLevel = -1, gameLevel = -1, gameId = -1;
    // Credits, not lobby credits, for a new player level and for a new game level. The balance contains them already.
    std::int64_t credits = -1, gameCoins = -1;
    std::int64_t harvest = -1; // lobby credits per round at the game's new level
    int lobbySpins = -1, gameLevelUpSpins = -1; // lobby spins to be added, for the same two levels
    std::vector<std::int64_t> betMultipliers, playerLevelThresholds, gameLevelThresholds, vpBetMultipliers;
    std::vector<LevelUpDetails> playerLevelUpDetails, gameLevelUpDetails;
    template <class M = MetaGameDataUpdate> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("B", &M::playerExperience), optional<Integer>("D", &M::playerLevel),
            optional<Long>("A", &M::credits), optional<Integer>("d", &M::lobbySpins), optional<Long>("C", &M::gameExperience),
            optional<Integer>("E", &M::gameLevel), optional<Long>("i", &M::gameCoins),
            optional<Integer>("J", &M::gameLevelUpSpins), optional<Short>("G", &M::gameId), optional<Long>("u", &M::harvest),
            optional<Longs>("l", &M::betMultipliers), optional<Longs>("K", &M::playerLevelThresholds),
            optional<Longs>("L", &M::gameLevelThresholds), optional<Longs>("m", &M::vpBetMultipliers),
            optional<Records>("39", &M::playerLevelUpDetails), optional<Records>("40", &M::gameLevelUpDetails)};
    }
};

// One game's line on a player card, where `credits` are all that the player has won, and `games` the hands that he has played. In
// a lobby update, `credits` are the lobby credits that wait in the game.
struct PlayerCardGame {
    int gameId = -1, gameLevel = -1;
    std::int64_t credits = -1, biggestWin = -1, games = -1, doubleUpWins = -1;
    template <class M = PlayerCardGame> static constexpr auto fields()
    {
        return std::tuple{required<Short>("G", &M::gameId), optional<Integer>("E", &M::gameLevel),
            required<Long>("A", &M::credits), optional<Long>("n", &M::biggestWin), optional<Long>("e", &M::games),
            optional<Long>("35", &M::doubleUpWins)};
    }
};

struct GameFriend {
    std::int64_t userId = -1;
    bool online = false;
    int gameLevel = 0;
    template <class M = GameFriend> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("8", &M::userId), required<bool>("7", &M::online), required<Integer>("E", &M::gameLevel)};
    }
};
struct GameInitContext {
    std::int64_t gameExperience = 0;
    int gameLevel = 0;
    std::vector<GameFriend> friends;
    template <class M = GameInitContext> static constexpr auto fields()
    {
        return std::tuple{
            required<Long>("C", &M::gameExperience), required<Integer>("E", &M::gameLevel), optional<Records>("6", &M::friends)};
    }
};

// The positions, 0 to 4, of the cards that the server proposes to hold. The record is missing if the player wants no
// proposals.
struct VPDealContext {
    std::vector<int> autoHeld;
    template <class M = VPDealContext> static constexpr auto fields()
    {
        return std::tuple{alwaysWritten<std::vector<Byte>>("g", &M::autoHeld)};
    }
};

struct VPDrawData {
    int skin = -1; // the table theme in use
    template <class M = VPDrawData> static constexpr auto fields() { return std::tuple{required<Byte>("o", &M::skin)}; }
};

// Lobby credits that wait to be collected. The keys are the numbers of the game types.
struct Harvest {
    std::int64_t slots = -1, videoPoker = -1;
    template <class M = Harvest> static constexpr auto fields()
    {
        return std::tuple{optional<Long>("0", &M::slots), optional<Long>("1", &M::videoPoker)};
    }
};
