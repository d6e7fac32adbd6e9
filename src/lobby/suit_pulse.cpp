#include "lobby/suit_pulse.h"
#include "display/motion.h"
#include "display/stage.h"
#include "kit/pictures.h"
#include "lobby/art_names.h"
#include "platform/platform.h"

SuitPulse::SuitPulse(Resources& resources, Size size)
    : m_resources(resources)
    , m_pause(resources.platform.loop())
{
    m_size = size;
}

void SuitPulse::build()
{
    setTouchable(false);
    setClip(ownBounds());
    m_suit = &add<Image>(nullptr);
    m_suit->setPosition(m_size.width / 2, m_size.height / 2);
    auto& grid = add<TiledImage>(m_resources.assets.texture(Art::LOBBY_ANIM_GRID), 0.6f);
    grid.setSize(m_size.width, m_size.height);
    grid.setAlpha(0.5f);
    pulse();
}

void SuitPulse::pulse()
{
    static constexpr std::string_view Suits[]{
        Art::LOBBY_ANIM_DIAMOND, Art::LOBBY_ANIM_HEART, Art::LOBBY_ANIM_SPADE, Art::LOBBY_ANIM_CLUB};
    constexpr double Seconds = 0.65;
    constexpr int Pause = 4000;
    constexpr float StartScale = 0.3f, EndWidth = 1.5f; // `EndWidth` is a share of the whole width
    const auto texture = m_resources.assets.texture(Suits[m_next++ % std::size(Suits)]);
    m_suit->setTexture(texture);
    m_suit->setPivot({texture->size.width / 2, texture->size.height / 2});
    const float endScale = m_size.width * EndWidth / texture->size.width;
    m_resources.stage.motion().tween(
        lifetime(), {.seconds = Seconds}, 0, 1,
        [this, endScale](float part) {
            m_suit->setScale(StartScale + (endScale - StartScale) * part);
            m_suit->setAlpha(1 - part);
        },
        [this] { m_pause.once(Pause, [this] { pulse(); }); });
}
