#include "kit/level_meter.h"
#include "assets/skin.h"
#include "core/numbers.h"
#include "display/stage.h"
#include "kit/art_names.h"
#include "kit/measures.h"
#include "kit/pictures.h"
#include "kit/text_formats.h"
#include <cmath>

namespace {
constexpr float EDGE = 3; // the width of the background's edge in the web form
}

LevelMeter::LevelMeter(Resources& resources, Of of)
    : m_resources(resources)
    , m_of(of)
    , m_shown(resources.stage.motion(), 0)
{
}

void LevelMeter::build()
{
    setTouchable(false);
    const bool isPlayers = m_of == Of::Player, isWeb = m_resources.app.form == FormFactor::Web;
    const float barX = m_resources.pick(20.f, 20.f, 90.f);
    const auto& back = add(picture(m_resources, Art::LEVEL_BG));
    m_size = {back.width(), back.height()};
    m_room = m_size.width - barX - (isWeb ? EDGE : barX);
    m_bar = &add(panel(m_resources, isPlayers ? Art::LEVEL_BAR_PLAYER : Art::LEVEL_BAR_GAME, Insets{1, 0, 1, 0}));
    const float middle = (m_size.height - m_bar->height()) / 2;
    m_bar->setPosition(barX, roundHalfUp(m_resources.pick(36.f, 31.f, middle)));
    m_icon = &add(picture(m_resources, isPlayers ? Art::LEVEL_ICON_PLAYER : Art::LEVEL_ICON_GAME));
    m_icon->setY(roundHalfUp(isWeb ? (m_size.height - m_icon->height()) / 2 : m_bar->y() - m_icon->height() - 6));
    const auto* const playerColour = isWeb ? "FriendLevelLobby" : "LevelPlayer"; // small numbers need a lighter red
    const auto colour = m_resources.skin.colour(isPlayers ? playerColour : "LevelGame");
    const auto format = isWeb ? plainText(14, colour) : boldText(36, colour);
    m_number = &add<Label>(m_resources.fonts, format);
    m_number->setEffect(isWeb ? glow(0, 1, 4) : outline(format.size));
    m_number->on(RESIZE, lifetime(), [this] { invalidate(); });
}

// Icon and number stand above the middle of the bar or, in the web form, before the bar.
void LevelMeter::measure()
{
    if (m_resources.app.form == FormFactor::Web) {
        m_icon->setX(EDGE);
        m_number->setPosition(
            roundHalfUp(m_bar->x() - PADDING - m_number->width()), roundHalfUp((m_size.height - m_number->height()) / 2));
        return;
    }
    const float start = roundHalfUp((m_size.width - m_icon->width() - m_number->width()) / 2);
    m_icon->setX(start);
    m_number->setPosition(start + m_icon->width(), m_bar->y() - m_number->height());
}

void LevelMeter::setLevel(double level, Change change)
{
    if (level == m_level && change == Change::Roll)
        return; // the meter goes on rolling, with its sparks
    // Rounding must not reach the next level before the player does.
    const auto whole = std::int64_t(std::floor(level));
    const auto hundredths = std::min(std::int64_t(level * 100), whole * 100 + 99);
    const bool isFirst = !m_level, rises = m_level && level > *m_level; // also by less than a hundredth
    m_level = level;
    removeSparks();
    if (isFirst || change == Change::Jump) {
        m_shown.jumpTo(hundredths);
        show();
        return;
    }
    if (rises)
        m_sparkle = addSparks(Art::METER_BAR_PREFIX);
    placeSparkle();
    m_shown.rollTo(hundredths, {[this] { show(); }, [this] { removeSparks(); }});
}

FrameAnimation* LevelMeter::addSparks(std::string_view frames)
{
    const auto textures = m_resources.assets.textures(frames);
    if (textures.empty())
        return nullptr;
    auto& sparks = add<FrameAnimation>(textures, FRAMES_PER_SECOND);
    // The place is the end of the full bar, where the next level is reached.
    sparks.setPosition(roundHalfUp(m_bar->x() + m_room - textures[0]->size.width / 2),
        roundHalfUp(m_bar->y() + (m_bar->height() - textures[0]->size.height) / 2));
    return &sparks;
}

void LevelMeter::show()
{
    const auto value = m_shown.value();
    const auto text = grouped(value / 100);
    if (text != m_number->text() && m_shown.isRolling() && !m_glow)
        m_glow = addSparks(Art::METER_END_PREFIX);
    m_number->setText(text);
    m_bar->setWidth(roundHalfUp(m_room * float(value % 100) / 100));
    placeSparkle();
}

// The sparkle moves with the end of the bar.
void LevelMeter::placeSparkle()
{
    const float overhang = m_resources.pick(17.f, 10.f, 13.f);
    if (m_sparkle)
        m_sparkle->setX(m_bar->x() + m_bar->width() + overhang - m_sparkle->width());
}

void LevelMeter::removeSparks()
{
    for (auto** sparks : {&m_sparkle, &m_glow})
        if (*sparks)
            std::exchange(*sparks, nullptr)->remove();
}
