#pragma once
#include "core/app_events.h"
#include "core/log.h"
#include "core/loop.h"
#include "messages/casino/records.h"
#include <map>

enum class PlayerState { Disconnected, LoggingIn, LoggedIn };
enum class Permission { CanPlay, CanGaffe, CanInit }; // the game server gives them; for gaffes see messages/casino/gaffe.h

// The part of the player's data whose changes raise no event. Amounts are in hundredths.
struct PlayerData {
    std::int64_t userId = -1;
    int accountTypeId = -1;
    std::string externalId; // the name or number with which the account logs in
    std::string displayName, firstName, lastName;
    std::string session, earlierSession; // the ids of the game session and of the last one before it on this device
    std::vector<Permission> permissions;

    std::vector<std::int64_t> playerLevelThresholds; // the current level lies between the last two
    std::vector<std::int64_t> betMultipliers; // the bets of slot machines; no screen reads them
    std::map<int, int> gameLevels; // by game id
    VPConfig vpConfig;
    std::vector<VPSkin> vpSkinsList; // themes that the server offers
    int lobbySpins = -1;
    Harvest harvest{0, 0}; // no screen reads it
};

// The player who uses this client. One object serves the whole run, whoever logs in. It raises the PLAYER_ events when
// something changes.
class Player final : public EventDispatcher, public PlayerData {
public:
    explicit Player(Loop& loop)
        : m_loop(loop)
        , m_levelEvent(loop)
    {
    }
    // Forgets everything about the last player and raises PLAYER_CHANGE_ME. Call this when another player logs in, and when the
    // player logs out.
    void begin(int accountTypeId = -1);

    PlayerState state() const { return m_state; }
    void setState(PlayerState state);

    std::int64_t credits() const { return m_credits; } // -1: not known yet
    void setCredits(std::int64_t credits);
    int playerLevel() const { return m_playerLevel; }
    void setPlayerLevel(int level);
    std::int64_t playerExperience() const { return m_playerExperience; }
    void setPlayerExperience(std::int64_t experience);
    // Raises PLAYER_CHANGE_LEVEL. It must also be called when the player's level in a game has changed.
    void tellOfLevel();
    const std::vector<std::int64_t>& vpBetMultipliers() const { return m_vpBetMultipliers; } // the bets at poker tables
    void setVpBetMultipliers(std::vector<std::int64_t> bets);
    const std::vector<int>& vpSkins() const { return m_vpSkins; } // themes that he owns
    void setVpSkins(std::vector<int> skins);
    void addVpSkin(int skin) { m_vpSkins.push_back(skin); } // raises no event: screens hear of the message that brings it

    const VPSkin* offeredVpSkin(int id) const; // null if the server does not offer it

    int levelForGame(int gameId) const;
    bool hasPermission(Permission permission) const;
    // Seconds until lobby credits and spins arrive, rounded to whole ones.
    std::int64_t secondsToCoins() const { return secondsUntil(m_coinsAt); }
    std::int64_t secondsToSpins() const { return secondsUntil(m_spinsAt); }
    void setSecondsToCoins(std::int64_t seconds) { m_coinsAt = timeIn(seconds); }
    void setSecondsToSpins(std::int64_t seconds) { m_spinsAt = timeIn(seconds); }

private:
    std::int64_t secondsUntil(std::int64_t time) const;
    std::int64_t timeIn(std::int64_t seconds) const;

    Logger m_log{"Player"};
    Loop& m_loop;
    Timer m_levelEvent; // level and experience of one message make one event, in the next frame
    PlayerState m_state = PlayerState::Disconnected;
    std::int64_t m_credits = -1, m_playerExperience = -1;
    int m_playerLevel = -1;
    std::vector<std::int64_t> m_vpBetMultipliers;
    std::vector<int> m_vpSkins;
    std::int64_t m_coinsAt = 0, m_spinsAt = 0; // times of Clock::uptime(), which goes on while the device sleeps
};
