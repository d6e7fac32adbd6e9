#pragma once
#include "core/log.h"
#include "messages/casino/events.h"
#include "popups/reward_queue.h"

// Opens the popups for what the game server says: at once for what came with the login, then for all that comes while this
// object lives.
class ServerPopups final {
public:
    explicit ServerPopups(Resources& resources);

private:
    void levelUp(const GameLevelUpEvent& event);
    void levelUp(const PlayerLevelUpEvent& event);

    void showListed(); // shows what came with a login
    void show(const Notification& notification); // shows what comes later
    void showTheme(const Notification& notification);
    void closeIfPurchase(const Notification& notification); // the store itself tells the player of a purchase

    // Ids of notifications whose themes the player has seen. A login does not show them again, even if the server lists them.
    std::vector<std::string> seenThemes() const;
    void setSeenThemes(const std::vector<std::string>& ids);

    Logger m_log{"StageController"};
    Resources& m_resources;
    Lifetime m_lifetime;
    RewardQueue m_rewards;
};
