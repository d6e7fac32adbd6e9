#include "kit/click_button.h"
#include "sound/audio_manager.h"

ClickButton::ClickButton(Resources& resources, std::string_view sound)
    : m_resources(resources)
    , m_sound(sound)
{
}

ClickButton::~ClickButton() = default;

void ClickButton::build()
{
    Button::build();
    on(TRIGGERED, lifetime(), [this] {
        if (!m_sound.empty())
            m_resources.audio.play(m_sound);
    });
}

void ClickButton::setPicture(std::string_view art)
{
    setSkin(Look::Up, picture(m_resources, art));
    setSkin(Look::Down, picture(m_resources, art));
}

void ClickButton::setPanel(std::string_view art, float border)
{
    setSkin(Look::Up, panel(m_resources, art, border));
    setSkin(Look::Down, panel(m_resources, art, border));
}

void ClickButton::setText(TextFormat format, std::string text)
{
    auto grey = format;
    grey.colour = 0x999999;
    setLabelFormat(Look::Disabled, std::move(grey));
    setLabel(make<Label>(m_resources.fonts, std::move(format), std::move(text)));
}
