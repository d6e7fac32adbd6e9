#include "lobby/lobby_arrow.h"
#include "display/motion.h"
#include "display/stage.h"
#include "lobby/art_names.h"

void LobbyArrow::build()
{
    EasyButton::build();
    setPicture(Art::LOBBY_ARROW);
    m_glow = &add(picture(m_resources, Art::LOBBY_ARROW_GLOW));
    m_glow->setAlpha(0);
    on(REFRESH_SKIN, lifetime(), [this] {
        const auto box = skinBox(state() == ButtonState::Down ? Look::Down : Look::Up);
        m_glow->setPosition(box.x, box.y);
        m_glow->setSize(box.width, box.height);
    });
}

void LobbyArrow::setShown(bool shown)
{
    if (shown == isVisible())
        return;
    setVisible(shown);
    m_pulse.reset();
    if (!shown)
        return;
    m_glow->setAlpha(0);
    m_resources.stage.motion().tween(
        m_pulse.emplace(), {.yoyo = true, .endless = true}, 0, 1, [this](float alpha) { m_glow->setAlpha(alpha); });
}
