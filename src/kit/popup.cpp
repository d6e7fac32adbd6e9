#include "kit/popup.h"
#include "display/stage.h"
#include "platform/window.h"
#include "sound/audio_manager.h"

Popup::Popup(Resources& resources, std::string_view sound)
    : m_resources(resources)
    , m_sound(sound)
{
}

Popup::~Popup() = default;

void Popup::build()
{
    setLayoutWidth(m_resources.stage.stageSize().width);
    m_resources.stage.on(RESIZE, lifetime(), [this] { centre(); });
    on(BACK, lifetime(), [this] { goBack(); });
    on(ADDED_TO_STAGE, lifetime(), [this] {
        if (const auto sound = std::exchange(m_sound, {}); !sound.empty())
            m_resources.audio.play(sound);
    });
}

void Popup::setBusy(bool busy)
{
    m_isBusy = busy;
    if (m_closer)
        m_closer->setEnabled(!busy);
}

void Popup::setLayoutWidth(float width)
{
    m_layoutWidth = width;
    centre();
}

void Popup::centre()
{
    setX(roundHalfUp((m_resources.stage.stageSize().width - m_layoutWidth) / 2));
}

void Popup::closeUnlessBusy()
{
    if (!m_isBusy)
        close();
}

void Popup::goBack()
{
    if (m_closer)
        closeUnlessBusy();
}

std::unique_ptr<Box> popupShade(const Resources& resources)
{
    constexpr float Beyond = 2048;
    const auto stage = resources.stage.stageSize();
    auto shade = Node::make<Box>(stage.width + 2 * Beyond, stage.height, Colour{0}, 0.5f);
    shade->setX(-Beyond);
    return shade;
}
