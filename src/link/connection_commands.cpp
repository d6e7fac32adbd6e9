#include "link/connection_commands.h"
#include "core/numbers.h"
#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace {
std::string masked(const std::string& session)
{
    return session.substr(0, 4) + "...";
}

// The player's level lies between the last two thresholds.
std::string bounds(const std::vector<std::int64_t>& thresholds, const std::string& of)
{
    const auto count = thresholds.size();
    if (count < 2)
        return fmt::format("Thresholds{} are defined improperly, array length: {}", of, count);
    return fmt::format("Thresholds{}: {}, {}", of, thresholds[count - 2], thresholds[count - 1]);
}
}

ConnectionCommands::ConnectionCommands(
    Console& console, const Device& device, RestClient& rest, ClientLink& link, HealthMonitor& monitor, const AppInfo& app)
    : m_console(console)
    , m_rest(rest)
    , m_player(link.model.player)
    , m_model(link.model)
    , m_server(link.transactionHandler)
    , m_monitor(monitor)
{
    addAccount(device);
    addPlayer();
    addGames();
    addRewards();
    addConnection(app);
}

void ConnectionCommands::addAccount(const Device& device)
{
    m_console.add("listPermissions", "List all of your permissions", m_lifetime,
        [this] { return fmt::format("Permissions: {}", fmt::join(m_rest.session().user.permissions, ", ")); });
    m_console.add("showSession", "Shows the game server's session id, masked", m_lifetime,
        [this] { return "Session: " + masked(m_player.session); });
    m_console.add("showAccountId", "Shows the player's account ID", m_lifetime,
        [this] { return fmt::format("Account ID: {}", m_player.userId); });
    m_console.add("showExternalId", "Shows the player's externalId, unless he is a guest", m_lifetime,
        [this] { return "External ID: " + m_player.externalId; }); // a guest's is his password, too, so the console masks it
    m_console.add("showAppMemory", "Shows the memory consumption of the application", m_lifetime, [&device] {
        return fmt::format("Application memory consumption: {} bytes.", grouped(std::int64_t(device.memoryUsed())));
    });
    m_console.add("showRuntimeMemory", "Shows the memory of the device", m_lifetime,
        [&device] { return fmt::format("Total memory: {} bytes.", grouped(std::int64_t(device.memoryTotal()))); });
}

void ConnectionCommands::addPlayer()
{
    m_console.add("showLobbySpins", "Shows # of lobby spins the player has", m_lifetime,
        [this] { return fmt::format("Lobby spins: {}", m_player.lobbySpins); });
    m_console.add("showCredits", "Shows # of credits the player has", m_lifetime,
        [this] { return fmt::format("Credits: {}", m_player.credits()); });
    m_console.add("showPlayerLevel", "Shows the player's level", m_lifetime,
        [this] { return fmt::format("Player level: {}", m_player.playerLevel()); });
    m_console.add("showPlayerExperience", "Shows the player's experience", m_lifetime,
        [this] { return fmt::format("Player experience: {}", m_player.playerExperience()); });
    m_console.add("showPlayerLevelThresholds", "Shows thresholds for the previous and next player levels", m_lifetime,
        [this] { return bounds(m_player.playerLevelThresholds, ""); });
    m_console.add(
        "fakeCreditsChange", "Change credits display to a fake value [credits]", m_lifetime, [this](std::int64_t credits) {
            m_player.setCredits(credits);
            return fmt::format("Changed credits to {}", credits);
        });
}

void ConnectionCommands::addGames()
{
    const auto add = [this](const char* name, const char* help, auto text) {
        m_console.add(name, help, m_lifetime, [this, text](int gameId) -> std::string {
            const auto* game = m_model.catalogue.byId(gameId);
            if (!game)
                return fmt::format("No game found with ID: {}", gameId);
            if (!game->playerContext)
                return fmt::format("No player data found for ID: {}", gameId);
            return text(gameId, *game->playerContext);
        });
    };
    add("showGameLevel", "Shows the level for a game based on it [gameId]",
        [](int id, const GamePlayerData& data) { return fmt::format("Game level for {}: {}", id, data.gameLevel); });
    add("showGameExperience", "Shows the experience for a game id [gameId]",
        [](int id, const GamePlayerData& data) { return fmt::format("Game experience for {}: {}", id, data.gameExperience); });
    add("showGameLevelThresholds", "Shows the previous and next level thresholds for a game [gameId]",
        [](int id, const GamePlayerData& data) { return bounds(data.gameLevelThresholds, fmt::format(" for {}", id)); });
    add("showGameState", "Shows the state of a game [gameId]",
        [](int id, const GamePlayerData& data) { return fmt::format("State for game {}: {}", id, int(data.gameState)); });
}

void ConnectionCommands::addRewards()
{
    using Number = std::optional<std::int64_t>;
    m_console.add("requestCoinRewardNotification", "Requests a coin reward notification [credits, optional friendId]", m_lifetime,
        [this](std::int64_t credits, const Number& friendId) {
            const bool hasFriend = friendId.value_or(-1) >= 0;
            requestReward({.credits = credits, .friendId = hasFriend ? *friendId : -1});
            const auto by = hasFriend ? fmt::format(" using friend ID {}", *friendId) : "";
            return fmt::format("Reward request for {} credits sent{}.", credits, by);
        });
    m_console.add("requestVpSkinRewardNotification", "Requests a VP skin unlock reward notification [optional skinId]",
        m_lifetime, [this](const std::optional<int>& skin) { return requestSkin(skin.value_or(-1)); });
    m_console.add("listNotifications", "Lists all notifications and their current state", m_lifetime,
        [this] { return listNotifications(); });
    m_console.add(
        "redeemReward", "Redeems a reward notification [rewardId]", m_lifetime, [this](const std::string& notification) {
            redeem(notification);
            return "Redeem reward for id sent: " + notification;
        });
}

void ConnectionCommands::addConnection(const AppInfo& app)
{
    m_console.add(
        "showApplicationToken", "Shows how long the application token lasts", m_lifetime, [this] { return tokenLeft(); });
    m_console.add("refreshToken", "Refreshes the application token", m_lifetime, [this] {
        refreshToken();
        return "Refreshing token.";
    });
    m_console.add("fakeTimeout", "Causes a fake reconnect timeout to be triggered", m_lifetime, [this] {
        m_monitor.fakeTimeout();
        return "Fake timeout triggered.";
    });
    if (app.form == FormFactor::Web)
        m_console.add("maintainHeartbeat", "Turns on the server heartbeat", m_lifetime, [this] {
            if (m_monitor.hasHeartbeat())
                return "Heartbeat is already enabled.";
            m_monitor.allowHeartbeatInPage();
            return m_monitor.isConnected() ? "Heartbeat enabled and sent." : "Heartbeat enabled, will send once reconnected.";
        });
}

std::string ConnectionCommands::tokenLeft() const
{
    return fmt::format("Application token timeToLive: {}", m_rest.applicationTokenLeft());
}

void ConnectionCommands::refreshToken()
{
    m_server.send(RefreshTokenRequest{}, m_lifetime, [this](const RefreshTokenResponse& reply) {
        if (reply.isSuccess)
            m_rest.setApplicationToken(reply.applicationToken, reply.timeToLive);
        m_console.addMessage(reply.isSuccess ? tokenLeft() : "Refresh failed. Reason: " + reply.errorString);
    });
}

std::string ConnectionCommands::listNotifications() const
{
    // The names of Notification::Details, in the same order
    static constexpr std::string_view Types[]{"", "VpSkinUnlockNotification", "UnlockAnySlotsGameNotification",
        "SlotsPickGameNotification", "LostBonusNotification", "RewardNotification", "PurchaseCompleteNotification",
        "GamePreviewNotification", "TournamentCompleteNotification"};
    static constexpr std::string_view States[]{"Open", "InProgress", "Closed"};
    const auto nameIn = [](const auto& names, int index) {
        return index >= 0 && index < int(std::size(names)) ? names[index] : std::string_view();
    };
    std::string list;
    for (const auto& one : m_model.notifications.all())
        list += fmt::format("{}, state={}, id={}, ownedBy={}\n", nameIn(Types, one.type), nameIn(States, int(one.state)), one.id,
            one.session.empty() ? "No session" : masked(one.session));
    return list + fmt::format("Number of notifications: {}", m_model.notifications.all().size());
}

void ConnectionCommands::requestReward(const GaffeRewardNotificationRequest& request)
{
    m_server.send(request, m_lifetime, [this](const Response& reply) {
        m_console.addMessage(reply.isSuccess ? "Success." : "Failed. Reason: " + reply.errorString);
    });
}

std::string ConnectionCommands::requestSkin(int skin)
{
    if (skin < 0) {
        requestReward({.vpSkinUnlockAnyCount = 1});
        return "Reward request for any VP skin unlock sent.";
    }
    const auto& owned = m_player.vpSkins();
    if (std::find(owned.begin(), owned.end(), skin) != owned.end())
        return fmt::format("Cannot unlock VP skin {}, it's already unlocked.", skin);
    requestReward({.vpSkin = skin});
    return fmt::format("Reward request for VP skin {} unlock sent.", skin);
}

void ConnectionCommands::redeem(const std::string& notification)
{
    m_server.send(RedeemRewardRequest{notification}, m_lifetime, [this](const RedeemRewardResponse& reply) {
        if (!reply.isSuccess)
            return m_console.addMessage("Redeem failed. Reason: " + reply.errorString);
        m_console.addMessage(fmt::format("Success! Contains: lobby spins={}, credits={}, unlockGameIds={}, previewGameIds={}",
            reply.lobbySpins, reply.credits, fmt::join(reply.unlockGameIds, ","), fmt::join(reply.previewGameIds, ",")));
    });
}
