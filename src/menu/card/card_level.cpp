#include "menu/card/card_level.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include <cmath>

void CardLevel::build()
{
    const bool isPlayers = m_of == Of::Player;
    const float fontSize = m_resources.pick(18.f, 18.f, 14.f), numberWidth = 2.5f * fontSize;
    const float aloneSize = isPlayers ? m_resources.pick(18.f, 18.f, 22.f) : fontSize;
    const auto colour = m_resources.skin.colour(isPlayers ? "LevelPlayer" : "LevelGame");
    m_inset = m_resources.pick(3.f, 4.f, 3.f);

    m_back = &add(
        panel(m_resources, isPlayers ? Art::PLAYERCARD_METER_BACKGROUND_PLAYER : Art::PLAYERCARD_METER_BACKGROUND_GAME, 5));
    const auto addBar = [&] {
        return &add(panel(
            m_resources, isPlayers ? Art::PLAYERCARD_METER_BAR_PLAYER : Art::PLAYERCARD_METER_BAR_GAME, Insets{1, 0, 1, 0}));
    };
    m_emptyBar = addBar();
    m_emptyBar->setAlpha(0.25f);
    m_bar = addBar();
    m_icon = &add(picture(m_resources, isPlayers ? Art::LOBBY_ICON_PLAYER : Art::LOBBY_ICON_GAME));
    m_size.height = roundHalfUp(std::min(m_back->height(), m_bar->height() + 2 * m_inset));
    m_back->setSize(m_size.width, m_size.height);

    const auto middle = [this](Node& node) { node.setY(roundHalfUp((m_size.height - node.height()) / 2)); };
    const float iconEnd = m_inset + m_icon->width();
    m_beside = &add<TextBox>(m_resources, Size{numberWidth, 2 * fontSize}, boldText(fontSize, colour));
    m_beside->setX(roundHalfUp(iconEnd + m_inset));
    m_alone = &add<TextBox>(m_resources, Size{m_size.width - iconEnd, 2 * aloneSize},
        boldText(aloneSize, colour, isPlayers ? Align::Left : Align::Center));
    m_alone->on(RESIZE, lifetime(), [this] { invalidate(); });
    m_bar->setX(roundHalfUp(iconEnd + numberWidth + 2 * m_inset));
    m_room = m_size.width - m_inset - m_bar->x();
    m_emptyBar->setX(m_bar->x());
    m_emptyBar->setWidth(m_room);
    for (Node* part : std::initializer_list<Node*>{m_emptyBar, m_bar, m_icon, m_beside, m_alone})
        middle(*part);
}

void CardLevel::showWithBar(double level)
{
    show(std::int64_t(std::floor(level)), true);
    m_bar->setWidth(roundHalfUp(m_room * float(level - std::floor(level))));
}

void CardLevel::showAlone(int level)
{
    show(level, false);
}

void CardLevel::show(std::int64_t level, bool hasBar)
{
    for (Node* part : std::initializer_list<Node*>{m_back, m_emptyBar, m_bar, m_beside})
        part->setVisible(hasBar);
    m_alone->setVisible(!hasBar);
    (hasBar ? m_beside : m_alone)->setText(grouped(level));
    invalidate();
}

// Without a bar, the icon stands directly before the number. In the row of a game, both stand in the middle.
void CardLevel::measure()
{
    if (m_back->isVisible())
        return m_icon->setX(m_inset);
    m_alone->validate();
    const float free = m_of == Of::Player ? 0 : m_alone->width() - m_alone->label().width();
    m_icon->setX(roundHalfUp(free / 2));
    m_alone->setX(m_icon->width() + m_inset);
}
