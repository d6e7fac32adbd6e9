#pragma once
#include "core/log.h"
#include "messages/casino/events.h"
#include "popups/reward_queue.h"

// All ways from what the game server says to a popup: at once for what has come with the login, then for as long as this lives.
class ServerPopups final {
public:
    explicit ServerPopups(Resources& resources);

private:
    void levelUp(const GameLevelUpEvent& event);
    void levelUp(const PlayerLevelUpEvent& event);

    void showListed(); // with a login
    void show(const Notification& notification); // as it comes
    void showTheme(const Notification& notification);
    void endPurchase(const Notification& notification);

    // Promotions of themes that the player has been told of: they may stay open, but are not told of with each login.
    std::vector<std::string> seenThemes() const;
    void setSeenThemes(const std::vector<std::string>& ids);

    Logger m_log{"StageController"};
    Resources& m_resources;
    Lifetime m_lifetime;
    RewardQueue m_rewards;
};
