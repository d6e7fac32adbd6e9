#include "poker/options/theme_tile.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "poker/table_art_names.h"
#include <cmath>

namespace {
constexpr double OPENS = 0.5, WAITS = 0.3; // seconds
constexpr Colour DULL = 0x777777, BRIGHT = 0xFFFFFF;
}

void ThemeTile::build()
{
    OptionTile::build();
    m_closed = &add<Image>(nullptr);
    m_lock = &add(picture(m_resources, TableArt::OPTIONS_SKINLOCKED));
    m_opening = &add(picture(m_resources, TableArt::OPTIONS_SKINUNLOCK));
    for (Node* badge : {m_lock, m_opening}) {
        badge->setVisible(false);
        badge->setPosition(corner(*badge).x, corner(*badge).y);
    }
}

// The badge stands over the lower right corner.
Point ThemeTile::corner(const Node& badge) const
{
    const float over = m_resources.pick(10.f, 10.f, 6.f);
    return {std::floor(m_size.width + over - badge.width()), std::floor(m_size.height + over - badge.height())};
}

void ThemeTile::show(std::size_t index)
{
    OptionTile::show(index);
    const int theme = m_themes.all()[index].id;
    const bool isNew = std::exchange(m_theme, theme) != theme;
    if (isNew)
        showBand(theme);
    m_closed->setTexture(m_themes.lockedPicture(theme));

    const auto stateUntilOwned = m_themes.giftNotification().empty() ? State::Locked : State::Offered;
    const auto state = m_themes.isOwned(theme) ? State::Owned : stateUntilOwned;
    if (!isNew && state == m_state)
        return;
    if (!isNew && state == State::Owned)
        open();
    else
        enter(state);
    m_label->setColour(state == State::Locked ? DULL : BRIGHT);
    setHandCursor(state != State::Locked);
}

void ThemeTile::showBand(int theme)
{
    if (m_band)
        m_band->remove();
    m_band = nullptr;
    if (TableTheme::isFromServer(theme))
        return;
    const auto art = theme == TableTheme::CASINO ? TableArt::OPTIONS_STRIPE_CASINO : TableArt::OPTIONS_STRIPE_CLASSIC;
    m_band = &insert(panel(m_resources, art, Insets{5, 0, 5, 0}), 2); // above the frames
    m_band->setWidth(m_size.width - 2 * frameWidth(m_resources));
    m_band->setPosition(frameWidth(m_resources), roundHalfUp((m_size.height - m_band->height()) / 2));
}

void ThemeTile::enter(State state)
{
    m_state = state;
    m_motion.reset();
    const bool isOwned = state == State::Owned, looksClosed = !isOwned && m_closed->texture();
    m_lock->setVisible(!isOwned);
    m_opening->setVisible(false);
    m_closed->setVisible(looksClosed);
    m_closed->setAlpha(1);
    m_picture->setVisible(!looksClosed);
    m_picture->setAlpha(1);
    showFrame();
    if (state != State::Offered)
        return;
    m_resources.stage.motion().tween(m_motion.emplace(), {.seconds = 0.5, .yoyo = true, .endless = true}, 0.5f, 1,
        [this](float alpha) { m_chosenFrame->setAlpha(alpha); });
}

// The theme has become the player's while he looks at it.
void ThemeTile::open()
{
    const float glow = m_chosenFrame->alpha();
    enter(State::Owned);
    auto& motion = m_resources.stage.motion();
    auto& run = m_motion.emplace();
    m_opening->setScale(1); // an earlier opening has left it at 0, and corner() needs its size
    const Point from = corner(*m_opening),
                to{m_lock->x() + roundHalfUp(m_lock->width() / 2), m_lock->y() + roundHalfUp(m_lock->height() / 2)};
    m_opening->setVisible(true);
    motion.tween(
        run, {.seconds = OPENS, .ease = Ease::BackIn}, 0, 1,
        [this, from, to](float part) {
            m_opening->setScale(1 - part);
            m_opening->setPosition(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
        },
        [this] { m_opening->setVisible(false); });
    if (!m_isSelected) { // the frame marks the theme that has opened, whether it has pulsed before or not, and fades slowly
        m_chosenFrame->setVisible(true);
        m_chosenFrame->setAlpha(glow); // also while the fading waits
        motion.tween(
            run, {.seconds = OPENS, .delay = WAITS}, glow, 0,
            [this](float alpha) { m_chosenFrame->setAlpha(m_isSelected ? 1 : alpha); },
            [this] { m_chosenFrame->setVisible(m_isSelected); });
    }
    if (!m_closed->texture())
        return;
    m_closed->setVisible(true);
    m_picture->setAlpha(0); // also while the fading waits
    motion.tween(run, {.seconds = OPENS, .delay = WAITS}, 0, 1, [this](float part) {
        m_closed->setAlpha(1 - part);
        m_picture->setAlpha(part);
    });
}

void ThemeTile::setSelected(bool selected)
{
    if (std::exchange(m_isSelected, selected) != selected)
        showFrame();
}

void ThemeTile::showFrame()
{
    m_chosenFrame->setAlpha(1);
    OptionTile::setSelected(m_isSelected);
    m_chosenFrame->setVisible(m_isSelected || m_state == State::Offered); // it pulses to invite the player
}

void ThemeTile::setPressed(bool pressed)
{
    OptionTile::setPressed(pressed && m_state != State::Locked);
}

bool ThemeTile::tapped()
{
    if (m_state != State::Owned)
        m_unlock(m_theme); // does nothing unless there is a gift
    return m_state == State::Owned;
}

void ThemeTile::measure()
{
    OptionTile::measure();
    m_closed->setPosition(m_picture->x(), m_picture->y());
}
