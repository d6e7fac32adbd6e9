#include "popups/reward_popup.h"
#include "kit/popup_queue.h"
#include "link/transaction_handler.h"
#include "messages/casino/requests.h"
#include "messages/engine/errors.h"
#include "model/model.h"
#include "platform/platform.h"
#include "popups/text_keys.h"

RewardPopup::RewardPopup(
    Resources& resources, NoticeText text, std::vector<std::string> notifications, int theme, std::string_view sound)
    : Notice(resources, std::move(text), {.closing = PopupSetup::Closing::Ok, .sound = sound, .footer = true})
    , m_notifications(std::move(notifications))
    , m_theme(theme)
{
}

void RewardPopup::close()
{
    // What the model no longer has was redeemed elsewhere. A reward without credits has only themes left, which the player
    // chooses in the game options.
    std::erase_if(m_notifications, [this](const auto& id) {
        const auto* notification = m_resources.model.notifications.byId(id);
        const auto* reward = notification ? notification->reward() : nullptr;
        return !reward || (m_theme < 0 && reward->credits <= 0);
    });
    if (m_notifications.empty())
        return finish();
    // Without a connection the popup closes, since it must not cover the notice with which the player connects again. The next
    // login tells of the rewards that are still there.
    auto& server = m_resources.server;
    if (server.isHeld())
        return dispatch(CLOSE);
    setBusy(true);
    server.on(TransactionHandler::HELD, lifetime(), [this] { dispatch(CLOSE); });
    constexpr int Patience = 15'000; // ms that a server may be silent although the connection stands
    m_resources.platform.loop().after(Patience, lifetime(), [this] { dispatch(CLOSE); });
    m_waiting = m_notifications.size();
    for (const auto& notification : m_notifications)
        redeem(notification);
}

void RewardPopup::redeem(const std::string& notification)
{
    m_log.info("Redeeming notification: {not}", {{"not", notification}});
    const RedeemRewardRequest request{.notification = notification, .vpSkin = m_theme};
    m_resources.server.send(request, lifetime(), [this, notification](const RedeemRewardResponse& reply) {
        m_log.info("onRedeemRewardResponse success: {succ}, credits: {credits}, skin: {skin}",
            {{"succ", reply.isSuccess}, {"credits", reply.credits}, {"skin", reply.vpSkin}});
        answered(notification, reply);
        if (--m_waiting == 0)
            finish();
    });
}

void RewardPopup::answered(const std::string& notification, const RedeemRewardResponse& reply)
{
    // If the model no longer has the notification, an earlier request was granted, but its reply was lost with the connection.
    // A theme that is unlocked already needs no second reward.
    if (reply.isSuccess || !m_resources.model.notifications.byId(notification)
        || reply.errodCode == CGPError::SkinAlreadyUnlocked)
        return;
    if (reply.errodCode == CGPError::InvalidSkin || reply.errodCode == CGPError::NotificationNotFound)
        m_isRewardGone = true;
    else
        m_comesAgain = true;
}

void RewardPopup::finish()
{
    if (m_comesAgain || m_isRewardGone)
        m_resources.popups.openNext(
            failureNotice(m_resources, m_comesAgain ? PopupMessage::REWARD_LATER : PopupMessage::REWARD_GONE));
    if (!m_comesAgain)
        dispatch(SETTLED);
    dispatch(CLOSE);
}
