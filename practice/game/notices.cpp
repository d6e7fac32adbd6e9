#include "practice/game/notices.h"
#include "messages/casino/events.h"
#include "practice/game/refusal.h"
#include "practice/game/themes.h"
#include "practice/secrets.h"

namespace practice {
namespace {
Notification notificationFor(const NoticeRow& notice, NotificationCause cause)
{
    Notification notification;
    notification.type = notice.type;
    notification.id = notice.id;
    notification.state = static_cast<NotificationState>(notice.state);
    notification.cause = cause;
    notification.title = notice.title;
    notification.message = notice.message;
    if (notice.type == Notices::Purchase) {
        PurchaseCompleteNotification purchase;
        purchase.credits = notice.credits;
        notification.details = purchase;
        return notification;
    }
    RewardNotification reward;
    reward.credits = notice.credits;
    reward.friendId = notice.friendUser;
    reward.vpSkin = notice.theme;
    reward.vpSkinUnlockAnyCount = notice.themeChoices;
    reward.source = static_cast<NotificationSource>(notice.source);
    notification.details = reward;
    return notification;
}

void unlock(PlayerRow& player, int theme)
{
    if (theme < 0)
        throw Refusal{ServerError::MissingProtocolField};
    if (owns(player, theme))
        throw Refusal{CGPError::SkinAlreadyUnlocked};
    if (!isServerTheme(theme))
        throw Refusal{CGPError::InvalidSkin};
    player.themes.push_back(static_cast<Byte>(theme));
}
}

void Notices::give(NoticeRow notice, const std::string& sessionId)
{
    notice.id = randomHex();
    const bool isForInvitation = notice.friendUser >= 0; // clients have their own text for that
    if (notice.type == Reward && !isForInvitation) {
        const std::string text = notice.credits > 0 ? "Gift" : notice.theme >= 0 ? "Theme" : "Themes";
        notice.title = "Reward.Own." + text + "Title";
        notice.message = "Reward.Own." + text + "Message";
    }
    m_casino.data.save(notice);
    NotificationEvent event{notificationFor(notice, NotificationCause::Creation)};
    event.session = sessionId;
    m_casino.sessions.tellAll(notice.user, event);
}

void Notices::giveCredits(Long user, Long credits, Long friendUser)
{
    NoticeRow notice;
    notice.user = user;
    notice.type = Reward;
    notice.credits = credits;
    notice.friendUser = friendUser;
    give(std::move(notice));
}

void Notices::giveThemeChoice(const Session& session, const PlayerRow& player)
{
    int promised = 0;
    for (const auto& notice :
        m_casino.data.all<NoticeRow>("user = ? AND state = ? AND themeChoices > 0", player.user, NotificationState::Open))
        promised += notice.themeChoices;
    if (themesLeft(player) <= promised)
        return;
    NoticeRow notice;
    notice.user = player.user;
    notice.type = Reward;
    notice.source = static_cast<int>(NotificationSource::RewardSystem);
    notice.themeChoices = 1;
    give(std::move(notice), session.id);
}

std::vector<Notification> Notices::notClosed(const Session& session)
{
    std::vector<Notification> notifications;
    // Clients refuse a login of more than 1 MB. What is left out comes when the player has dealt with the others.
    for (const auto& notice :
        m_casino.data.all<NoticeRow>("user = ? AND state <> ? ORDER BY rowid LIMIT 100", session.user, NotificationState::Closed))
        notifications.push_back(notificationFor(notice, NotificationCause::Creation));
    return notifications;
}

RedeemRewardResponse Notices::redeem(Session& session, const RedeemRewardRequest& request)
{
    auto notice = m_casino.data.one<NoticeRow>("id = ? AND user = ? AND type = ?", request.notification, session.user, Reward);
    if (!notice)
        throw Refusal{CGPError::NotificationNotFound};
    if (notice->state == static_cast<int>(NotificationState::Closed))
        throw Refusal{CGPError::InvalidNotification};

    auto player = m_casino.player(session.user);
    RedeemRewardResponse reply;
    const bool isChoice = notice->theme < 0 && notice->themeChoices > 0;
    // The player takes only the credits if he has not chosen a theme yet, or if the theme that comes with them cannot be given:
    // he owns it, or it is unknown.
    const bool cannotGiveTheme = notice->theme >= 0 && (owns(player, notice->theme) || !isServerTheme(notice->theme));
    const bool isOnlyCredits = notice->credits > 0 && (isChoice ? request.vpSkin < 0 : cannotGiveTheme);
    int left = isChoice ? notice->themeChoices : 0; // themes that the player may choose later
    if (!isOnlyCredits && (isChoice || notice->theme >= 0)) {
        reply.vpSkin = isChoice ? request.vpSkin : notice->theme;
        unlock(player, reply.vpSkin);
        if (isChoice)
            left = std::min(notice->themeChoices - 1, themesLeft(player));
        m_casino.sessions.tellOthers(session, VpSkinUnlockedEvent{reply.vpSkin});
    }
    if (notice->credits > 0) {
        player.earn(notice->credits);
        reply.credits = player.balance;
        m_casino.sessions.tellOthers(session, balanceEvent(player));
    }
    m_casino.data.save(player);
    if (left > 0) {
        notice->themeChoices = left;
        notice->credits = -1; // they have been paid, with a theme or without one
    } else {
        notice->state = static_cast<int>(NotificationState::Closed);
    }
    m_casino.data.save(*notice);
    m_casino.sessions.tellOthers(session, NotificationEvent{notificationFor(*notice, NotificationCause::UserAction)});
    return reply;
}

NotificationUpdateResponse Notices::update(Session& session, const NotificationUpdateRequest& request)
{
    auto notice = m_casino.data.one<NoticeRow>("id = ? AND user = ?", request.notification, session.user);
    if (!notice)
        throw Refusal{CGPError::NotificationNotFound};
    const int state = static_cast<int>(request.state);
    if (state < 0 || state > static_cast<int>(NotificationState::Closed)
        || (notice->type == Reward && state != notice->state)) // a reward closes when it is redeemed
        throw Refusal{ServerError::CannotChangeNotificationState};
    notice->state = state;
    m_casino.data.save(*notice);
    return {};
}
}
