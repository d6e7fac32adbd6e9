#include "model/player.h"
#include <algorithm>

void Player::begin(int accountTypeId_)
{
    static_cast<PlayerData&>(*this) = {};
    accountTypeId = accountTypeId_;
    m_levelEvent.stop();
    m_credits = m_playerExperience = -1;
    m_playerLevel = -1;
    m_vpBetMultipliers.clear();
    m_vpSkins.clear();
    m_coinsAt = m_spinsAt = 0;
    dispatch(AppEvent::PLAYER_CHANGE_ME);
}

void Player::setState(PlayerState state)
{
    static constexpr std::string_view Names[]{"DISCONNECTED", "LOGGING_IN", "LOGGED_IN"};
    m_log.debug("Changing state from {old} to {new}", {{"old", Names[int(m_state)]}, {"new", Names[int(state)]}});
    m_state = state;
}

void Player::setCredits(std::int64_t credits)
{
    if (credits == m_credits)
        return;
    m_log.info("credits: {credits}", {{"credits", credits}});
    m_credits = credits;
    dispatch(AppEvent::PLAYER_CHANGE_CREDITS);
}

void Player::setPlayerLevel(int level)
{
    if (level == m_playerLevel)
        return;
    m_playerLevel = level;
    tellOfLevel();
}

void Player::setPlayerExperience(std::int64_t experience)
{
    if (experience == m_playerExperience)
        return;
    m_playerExperience = experience;
    tellOfLevel();
}

void Player::tellOfLevel()
{
    m_levelEvent.once(0, [this] { dispatch(AppEvent::PLAYER_CHANGE_LEVEL); });
}

void Player::setVpBetMultipliers(std::vector<std::int64_t> bets)
{
    m_vpBetMultipliers = std::move(bets);
    if (!m_vpBetMultipliers.empty()) // else an open table keeps the bets that it has
        dispatch(AppEvent::PLAYER_CHANGE_BETS);
}

void Player::setVpSkins(std::vector<int> skins)
{
    m_vpSkins = std::move(skins);
    dispatch(AppEvent::PLAYER_CHANGE_SKINS);
}

const VPSkin* Player::offeredVpSkin(int id) const
{
    const auto found = std::find_if(vpSkinsList.begin(), vpSkinsList.end(), [id](const VPSkin& skin) { return skin.id == id; });
    return found == vpSkinsList.end() ? nullptr : &*found;
}

int Player::levelForGame(int gameId) const
{
    const auto found = gameLevels.find(gameId);
    return found == gameLevels.end() ? 0 : found->second;
}

bool Player::hasPermission(Permission permission) const
{
    return std::find(permissions.begin(), permissions.end(), permission) != permissions.end();
}

std::int64_t Player::secondsUntil(std::int64_t time) const
{
    const auto milliseconds = std::max<std::int64_t>(time - m_loop.clock().uptime(), 0);
    return (milliseconds + 500) / 1000; // to the nearest second
}

std::int64_t Player::timeIn(std::int64_t seconds) const
{
    return m_loop.clock().uptime() + boundedMilliseconds(seconds, 1000);
}
