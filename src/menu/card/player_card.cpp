#include "menu/card/player_card.h"
#include "assets/art_files.h"
#include "assets/asset_loader.h"
#include "assets/skin.h"
#include "core/text.h"
#include "core/texts.h"
#include "display/frame_animation.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/portrait.h"
#include "kit/text_formats.h"
#include "link/transaction_handler.h"
#include "menu/art_names.h"
#include "menu/text_keys.h"
#include "model/levels.h"
#include "services/identity.h"

PlayerCard::PlayerCard(Resources& resources, Screens::CardOwner owner)
    : FullscreenPopup(resources, {.sound = AppSound::TO_MENU, .window = {740, 455}, .stripe = PopupSetup::Stripe::None})
    , m_owner(std::move(owner))
    , m_isOwn(m_owner.userId == 0 || m_owner.userId == resources.model.player.userId)
{
}

void PlayerCard::build()
{
    FullscreenPopup::build();
    if (m_resources.skin.isOn("PopupBackgroundGradient", false))
        background().darken();
    const float side = m_resources.pick(40.f, 40.f, 25.f);
    const float width = std::min(size().width, usableWidth(m_resources)) - 2 * side;
    m_left = std::trunc((size().width - width) / 2);
    m_right = size().width - m_left;
    addLogo();
    addPlayer();
    addStatistics();
    m_resources.server.send(PlayerCardRequest{m_isOwn ? m_resources.model.player.userId : m_owner.userId}, lifetime(),
        [this](const PlayerCardResponse& reply) { show(reply); });
}

void PlayerCard::addLogo()
{
    auto& logo = contents().add(picture(m_resources, Art::VTC_LOGO));
    logo.setPosition(roundHalfUp((size().width - logo.width()) / 2), m_resources.pick(30.f, 42.f, 10.f));
    m_logo = {logo.x(), logo.y(), logo.width(), logo.height()};
    for (const bool isLeft : {true, false}) {
        auto& line = contents().add(picture(m_resources, Art::PLAYERCARD_LOGO_LINE));
        const float x = roundHalfUp((m_left + m_logo.x - line.width()) / 2);
        line.setPosition(
            isLeft ? x : size().width - x - line.width(), roundHalfUp(m_logo.y + (m_logo.height - line.height()) / 2));
    }
}

void PlayerCard::addPlayer()
{
    auto frame = picture(m_resources, Art::PLAYERCARD_PIC_BACKGROUND);
    const float width = frame->width(), inside = m_resources.pick(189.f, 203.f, 162.f);
    float y = m_logo.bottom() + m_logo.y; // the gap below the logo is as high as the one above
    const auto addText = [&](std::string text, float fontSize) {
        auto& box = contents().add<TextBox>(
            m_resources, Size{width, 1.5f * fontSize}, plainText(fontSize, 0xFFFFFF, Align::Left), std::move(text));
        box.setPosition(m_left, y);
        box.setVerticalAlign(VerticalAlign::Top);
        y += box.height();
        return &box;
    };
    if (const auto name = firstName(); !name.empty())
        addText(upperCase(name, m_resources.texts.language()), m_resources.pick(18.f, 18.f, 14.f));
    contents().add(std::move(frame)).setPosition(m_left, y);
    auto& portrait = contents().add<Portrait>(m_resources, inside, Art::POPUP_FRIENDINVITES_ICON, socialId());
    const float inset = roundHalfUp((width - inside) / 2);
    portrait.setPosition(m_left + inset, y + inset);
    y += width + 2 * PADDING;

    m_levelLabel = addText(m_resources.texts.get(PlayerCardMessage::PLAYER_LEVEL), m_resources.pick(20.f, 20.f, 18.f));
    m_level = &contents().add<CardLevel>(m_resources, width, CardLevel::Of::Player);
    m_level->setPosition(m_left, y);
    m_levelLabel->setVisible(false);
    m_level->setVisible(false);
    m_playerWidth = width;
    addDecoration(y + m_level->height());
}

// Not every edition has a decoration.
void PlayerCard::addDecoration(float top)
{
    const auto frames = m_resources.assets.textures(Art::PLAYERCARD_LEFT_PREFIX);
    if (frames.empty())
        return;
    auto& decoration = contents().add<FrameAnimation>(frames, FRAMES_PER_SECOND);
    constexpr double Pause = 5; // seconds, with the first picture
    decoration.setDuration(0, Pause);
    decoration.setTouchable(false);
    const auto picture = frames[0]->size;
    decoration.setPosition(roundHalfUp(m_left + (m_playerWidth - picture.width) / 2),
        roundHalfUp(top + std::min(2 * PADDING, (size().height - top - picture.height) / 2)));
}

// The same step leads from the top to the middle of the logo, from there to the statistics, and from their end to the lower edge.
void PlayerCard::addStatistics()
{
    const float step = std::trunc(m_logo.y + m_logo.height / 2), gap = m_resources.pick(40.f, 40.f, 25.f);
    const float width = m_right - m_left - m_playerWidth - gap;
    m_statistics = &contents().add<StatisticsView>(m_resources, Size{width, size().height - 3 * step});
    m_statistics->setPosition(m_right - width, 2 * step);
}

void PlayerCard::show(const PlayerCardResponse& reply)
{
    m_log.info("onPlayerCardResponse, success: {succ}", {{"succ", reply.isSuccess}});
    const auto& model = m_resources.model;
    const bool isKnown = m_isOwn || reply.isSuccess;
    m_levelLabel->setVisible(isKnown);
    m_level->setVisible(isKnown);
    if (m_isOwn)
        m_level->showWithBar(levelOf(model.player));
    else
        m_level->showAlone(reply.playerLevel);
    if (reply.isSuccess) // otherwise rows without figures would say that the player has never played
        m_statistics->show(statisticsOf(model, reply.games, m_isOwn));
}

std::string PlayerCard::firstName() const
{
    const auto& identity = m_resources.identity;
    if (!m_isOwn)
        return std::string(firstNameOf(m_owner.displayName));
    if (m_resources.model.player.accountTypeId == AccountTypeId::FACEBOOK)
        return std::string(firstNameOf(identity.social.name));
    return identity.email.empty() ? "" : identity.firstName; // a guest has no e-mail
}

// All friends are members of the social network. The external id of a guest is his password, and must not be sent anywhere.
std::string PlayerCard::socialId() const
{
    const auto& player = m_resources.model.player;
    if (!m_isOwn)
        return m_owner.externalId;
    return player.accountTypeId == AccountTypeId::FACEBOOK ? player.externalId : "";
}
