#include "page/friend_tile.h"
#include "core/numbers.h"
#include "core/text.h"
#include "core/texts.h"
#include "kit/measures.h"
#include "kit/portrait.h"
#include "kit/screens.h"
#include "kit/text_box.h"
#include "kit/text_formats.h"
#include "page/art_names.h"
#include "page/text_keys.h"

FriendsBarTile::FriendsBarTile(Resources& resources)
    : m_resources(resources)
{
    const auto size = resources.assets.texture(Art::FOOTER_FRIENDS_OUTLINE)->size;
    setSize(size.width, size.height);
}

void FriendsBarTile::build()
{
    Button::build();
    on(REFRESH_SKIN, lifetime(), [this] { setAlpha(state() == ButtonState::Down ? 0.7f : 1); });
}

void FriendsBarTile::addMiddle(std::string_view art)
{
    auto& image = add(picture(m_resources, art));
    image.setPosition(roundHalfUp((m_size.width - image.width()) / 2), roundHalfUp((m_size.height - image.height()) / 2));
}

void FriendTile::build()
{
    FriendsBarTile::build();
    addMiddle(m_who.online ? Art::FOOTER_FRIENDS_OUTLINE_ONLINE : Art::FOOTER_FRIENDS_OUTLINE);
    constexpr float Side = 58;
    auto& portrait = add<Portrait>(m_resources, Side, Art::POPUP_FRIENDINVITES_ICON, accountOf(m_who));
    portrait.setPosition(roundHalfUp((m_size.width - Side) / 2), roundHalfUp((m_size.height - Side) / 2));
    add<TextBox>(m_resources, Size{m_size.width - PADDING, portrait.y() - PADDING}, plainText(9),
        upperCase(firstNameOf(m_who.displayName), m_resources.texts.language()))
        .setPosition(PADDING / 2, PADDING / 2);
    on(TRIGGERED, lifetime(), [this] {
        m_resources.screens.dispatch(Screens::PLAYER_CARD, {m_who.userId, m_who.externalId, m_who.displayName});
    });
}

std::string FriendTile::accountOf(const KnownPlayer& who)
{
    return who.accountTypeId == AccountTypeId::FACEBOOK ? who.externalId : "";
}

void FriendTile::showLevel(const KnownPlayer& who, int gameId)
{
    if (const auto old = std::exchange(m_level, nullptr))
        old->remove();
    const int level = who.levelIn(gameId);
    if (level <= 0)
        return;
    constexpr float Top = 89, Gap = 5; // `Top` is where the lowest part of the outline begins
    const bool isGame = who.gameLevel(gameId) >= 0;
    m_level = &add<Node>();
    auto& icon = m_level->add(
        picture(m_resources, isGame ? Art::FOOTER_FRIENDS_LEVEL_ICON_GAME : Art::FOOTER_FRIENDS_LEVEL_ICON_PLAYER));
    const auto colour = m_resources.skin.colour(isGame ? "FriendLevelGame" : "FriendLevelLobby");
    auto& number = m_level->add<Label>(m_resources.fonts, plainText(10, colour, Align::Left), grouped(level));
    number.validate();
    number.setPosition(icon.width() + Gap, roundHalfUp((icon.height() - number.height()) / 2));
    m_level->setPosition(
        roundHalfUp((m_size.width - number.x() - number.width()) / 2), roundHalfUp((Top + m_size.height - icon.height()) / 2));
}

void InviteTile::build()
{
    FriendsBarTile::build();
    addMiddle(Art::FOOTER_FRIENDS_INVITE_OUTLINE);
    const auto& texts = m_resources.texts;
    auto& icon = add(picture(m_resources, Art::FOOTER_FRIENDS_INVITE_ICON));
    auto& box = add(picture(m_resources, Art::FOOTER_FRIENDS_INVITE_FOOTER));
    const float side = roundHalfUp((m_size.width - box.width()) / 2);
    box.setPosition(side, m_size.height - side - box.height());
    constexpr float Inset = 3;
    add<TextBox>(m_resources, Size{box.width() - 2 * Inset, box.height() - 2 * Inset},
        plainText(9, m_resources.skin.colour("FriendInviteFooter")), texts.get(FooterMessage::INVITE_BOX))
        .setPosition(box.x() + Inset, box.y() + Inset);

    // Text and icon stand in the middle, but not on the box.
    auto& label = add<Label>(
        m_resources.fonts, plainText(9, m_resources.skin.colour("FriendInviteHeader")), texts.get(FooterMessage::INVITE));
    label.setWidth(m_size.width - PADDING);
    label.validate();
    constexpr float Gap = 2;
    const float both = label.height() + Gap + icon.height();
    const float end = std::min(box.y(), (m_size.height + both) / 2);
    label.setPosition(PADDING / 2, std::max(PADDING / 2, roundHalfUp(end - both)));
    icon.setPosition(roundHalfUp((m_size.width - icon.width()) / 2), label.y() + label.height() + Gap);
}
