#include "popups/invitation_popup.h"
#include "core/numbers.h"
#include "core/texts.h"
#include "kit/coins.h"
#include "kit/pictures.h"
#include "kit/portrait.h"
#include "kit/text_formats.h"
#include "model/model.h"
#include "popups/art_names.h"
#include "popups/text_keys.h"

namespace {
// Returns the friend's id in the social network, which has the portraits; empty: he has none there.
std::string networkIdOf(Resources& resources, std::int64_t userId)
{
    const auto* known = resources.model.friendById(userId);
    return known && known->accountTypeId == AccountTypeId::FACEBOOK ? known->externalId : std::string();
}
}

InvitationPopup::InvitationPopup(Resources& resources, AcceptedInvitations accepted)
    : RewardPopup(resources,
        {.title = resources.texts.get(PopupMessage::FRIENDINVITES_TITLE),
            .text = resources.texts.get(PopupMessage::FRIENDINVITES_TEXT)},
        std::move(accepted.notifications))
    , m_friends(std::move(accepted.friends))
    , m_credits(accepted.credits)
{
}

// The portrait shows the first friend. A number at its upper right corner stands for the others, a coin at its lower left one
// for the credits.
void InvitationPopup::build()
{
    RewardPopup::build();
    const float side = m_resources.pick(189.f, 226.f, 120.f);
    auto all = make<Control>();
    all->setSize(side, side);
    all->add<Portrait>(m_resources, side, Art::POPUP_FRIENDINVITES_ICON, networkIdOf(m_resources, m_friends.front()));
    if (m_friends.size() > 1) {
        auto& badge = all->add(picture(m_resources, Art::POPUP_FRIENDINVITES_PLUS_BG));
        badge.setPosition(roundHalfUp(side - 0.6f * badge.width()), roundHalfUp(-badge.height() / 4));
        const float inset = m_resources.pick(8.f, 8.f, 3.f);
        all->add<TextBox>(m_resources, Size{badge.width() - 2 * inset, badge.height() - 2 * inset}, boldText(style().textSize),
               "+" + grouped(std::int64_t(m_friends.size() - 1)))
            .setPosition(badge.x() + inset, badge.y() + inset);
    }
    auto& coin = all->add<AmountCoin>(m_resources, Size{m_resources.pick(140.f, 0.f, 75.f), 0}); // 0: no limit
    coin.setAmount(m_credits);
    const float whole = coin.bounds(coin).height; // the height with the shadow
    coin.setPosition(roundHalfUp(-0.45f * coin.width()), roundHalfUp(side - 0.7f * whole));
    addPicture(std::move(all));
}
