#include "popups/server_popups.h"
#include "assets/asset_loader.h"
#include "core/text.h"
#include "kit/popup_queue.h"
#include "link/transaction_handler.h"
#include "model/model.h"
#include "popups/game_level_up_popup.h"
#include "popups/player_level_up_popup.h"
#include "popups/reward_popups.h"
#include "popups/slots_unlock_popup.h"
#include "services/settings.h"
#include <fmt/ranges.h>

ServerPopups::ServerPopups(Resources& resources)
    : m_resources(resources)
    , m_rewards(resources)
{
    auto& server = resources.server;
    // On a slow line, the art that tells of new levels may still be on its way.
    const auto tell = [this](const auto& event) { m_resources.loader.whenTried(m_lifetime, [this, event] { levelUp(event); }); };
    server.on(RECEIVED<GameLevelUpEvent>, m_lifetime, tell);
    server.on(RECEIVED<PlayerLevelUpEvent>, m_lifetime, tell);
    auto& notifications = resources.model.notifications;
    notifications.on(Notifications::LISTED, m_lifetime, [this] { showListed(); });
    notifications.on(Notifications::ADDED, m_lifetime, [this](const Notification& notification) { show(notification); });
    notifications.on(Notifications::CLOSED, m_lifetime, [this](const std::string& id) { m_rewards.close(id); });
    showListed();
}

void ServerPopups::levelUp(const GameLevelUpEvent& event)
{
    m_log.info("onGameLevelUpEvent, game: {g}, level: {level}", {{"g", event.gameId}, {"level", event.gameLevel}});
    const auto* game = m_resources.model.catalogue.byId(event.gameId);
    if (game && game->type == GameType::VideoPoker)
        m_resources.popups.openNews(
            Node::make<GameLevelUpPopup>(m_resources, GameLevelUp{event.gameId, event.gameLevel, event.credits, event.harvest}));
}

void ServerPopups::levelUp(const PlayerLevelUpEvent& event)
{
    m_log.info("onPlayerLevelUpEvent, level: {level}", {{"level", event.playerLevel}});
    const bool raisesBets = !event.betMultipliers.empty() || !event.vpBetMultipliers.empty();
    m_resources.popups.openNews(
        Node::make<PlayerLevelUpPopup>(m_resources, PlayerLevelUp{event.playerLevel, event.credits, raisesBets}));
}

void ServerPopups::show(const Notification& notification)
{
    m_log.info("onNotificationEvent: {id}", {{"id", notification.id}});
    const auto* reward = notification.reward();
    if (!reward)
        return closeIfPurchase(notification);
    const bool isForLevel = reward->source == NotificationSource::RewardSystem;
    if (reward->credits > 0)
        m_rewards.open(reward->friendId < 0 ? promoCreditsPopup : invitationPopup, {notification.id});
    if (!isForLevel || reward->vpSkinUnlockAnyCount <= 0)
        showTheme(notification);
    else if (notification.session == m_resources.model.player.session) // the level was reached on this device
        m_rewards.openMerged(themeChoicePopup, {notification.id});
    if (isForLevel && reward->unlockAnyGameCount > 0)
        m_resources.popups.open(Node::make<SlotsUnlockPopup>(m_resources));
}

void ServerPopups::showListed()
{
    const auto& listed = m_resources.model.notifications.all();
    m_rewards.closeAllBut(listed);
    const auto seenBefore = seenThemes();
    std::vector<std::string> seen; // without the themes that the server no longer lists, which need not be remembered
    for (const auto& notification : listed)
        if (std::find(seenBefore.begin(), seenBefore.end(), notification.id) != seenBefore.end())
            seen.push_back(notification.id);
    if (seen != seenBefore)
        setSeenThemes(seen);

    std::vector<std::string> invitations;
    for (const auto& notification : listed) {
        const auto* reward = notification.reward();
        if (!reward) {
            closeIfPurchase(notification);
            continue;
        }
        if (reward->credits > 0 && reward->friendId < 0)
            m_rewards.open(promoCreditsPopup, {notification.id});
        else if (reward->credits > 0)
            invitations.push_back(notification.id);
        // The free choice that a new level brings is told of only when the level comes.
        const bool isLevelsChoice = reward->source == NotificationSource::RewardSystem && reward->vpSkin < 0;
        if (!isLevelsChoice && std::find(seen.begin(), seen.end(), notification.id) == seen.end())
            showTheme(notification);
    }
    m_rewards.open(invitationPopup, invitations); // one popup tells of all of them
}

void ServerPopups::showTheme(const Notification& notification)
{
    const auto& reward = *notification.reward();
    if (reward.vpSkin < 0 && reward.vpSkinUnlockAnyCount <= 0)
        return;
    const auto& owned = m_resources.model.player.vpSkins();
    if (std::find(owned.begin(), owned.end(), reward.vpSkin) != owned.end())
        return;
    if (reward.vpSkin >= 0 && !m_resources.model.player.offeredVpSkin(reward.vpSkin))
        return m_log.warn("Rewarded theme is not supported by the current version of the app: {skin}", {{"skin", reward.vpSkin}});
    if (const auto popup = m_rewards.open(themePopup, {notification.id}))
        popup->on(RewardPopup::SETTLED, m_lifetime, [this, id = notification.id] {
            auto seen = seenThemes();
            seen.push_back(id);
            setSeenThemes(seen);
        });
}

void ServerPopups::closeIfPurchase(const Notification& notification)
{
    if (!std::holds_alternative<PurchaseCompleteNotification>(notification.details))
        return;
    m_log.info("Closing notification {id}", {{"id", notification.id}});
    if (auto* held = m_resources.model.notifications.byId(notification.id))
        held->state = NotificationState::Closed;
    const NotificationUpdateRequest request{notification.id, NotificationState::Closed};
    m_resources.server.send(request, m_lifetime, [this](const NotificationUpdateResponse& reply) {
        m_log.info("Notification updated, success: {succ}", {{"succ", reply.isSuccess}});
    });
}

std::vector<std::string> ServerPopups::seenThemes() const
{
    m_resources.settings.reload(); // The player may have seen a theme in another window.
    return splitList(m_resources.settings.text(Setting::SEEN_NOTIFICATIONS));
}

void ServerPopups::setSeenThemes(const std::vector<std::string>& ids)
{
    m_resources.settings.set(Setting::SEEN_NOTIFICATIONS, fmt::format("{}", fmt::join(ids, ",")));
}
