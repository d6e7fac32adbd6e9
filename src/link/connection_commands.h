#pragma once
#include "core/console.h"
#include "link/health_monitor.h"
#include "platform/device.h"
#include "services/rest/rest_client.h"

// For developers: looks into the player and the connection, and asks the game server for rewards.
class ConnectionCommands final {
public:
    ConnectionCommands(
        Console& console, const Device& device, RestClient& rest, ClientLink& link, HealthMonitor& monitor, const AppInfo& app);

private:
    void addAccount(const Device& device);
    void addPlayer();
    void addGames();
    void addRewards();
    void addConnection(const AppInfo& app);

    std::string tokenLeft() const;
    void refreshToken();
    std::string listNotifications() const;
    void requestReward(const GaffeRewardNotificationRequest& request);
    std::string requestSkin(int skin); // below 0: any
    void redeem(const std::string& notification);

    Lifetime m_lifetime;
    Console& m_console;
    RestClient& m_rest;
    Player& m_player;
    Model& m_model;
    TransactionHandler& m_server;
    HealthMonitor& m_monitor;
};
