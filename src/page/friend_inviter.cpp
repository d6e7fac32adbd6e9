#include "page/friend_inviter.h"
#include "core/texts.h"
#include "kit/keys.h"
#include "model/model.h"
#include "page/text_keys.h"
#include "services/browser/page_functions.h"
#include "services/rest/page_records.h"

void FriendInviter::ask()
{
    if (!m_resources.bridge.isAvailable())
        return m_log.warn("There is no page that could invite friends");
    m_resources.keys.rest();
    const auto& texts = m_resources.texts;
    m_resources.bridge.call(
        PageCall::INVITE_FRIENDS, m_lifetime,
        [this](const std::optional<PageCall::InvitedFriends>& invited) {
            m_resources.keys.goOn();
            if (invited && !invited->to.all.empty())
                report(invited->to.all);
            else
                m_log.debug("No friends selected!");
        },
        PageCall::InvitationText{texts.get(FooterMessage::INVITE_DESC), texts.get(FooterMessage::INVITE_TITLE)});
}

void FriendInviter::report(std::vector<std::string> friends)
{
    const Invitation invitation{m_resources.model.player.userId, std::move(friends), m_resources.app.applicationId()};
    m_resources.rest.create<InvitationReply>(invitation, m_lifetime, [this](const Result<InvitationReply>& reply) {
        if (!reply || !reply->isInviteFriendsSuccessful)
            m_log.error("Error sending invited friends to server: {msg}", {{"msg", reply ? reply->message : reply.error()}});
        else
            m_log.debug("Invited friends sent to server");
    });
}
