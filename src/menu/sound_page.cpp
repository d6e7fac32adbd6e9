#include "menu/sound_page.h"
#include "core/texts.h"
#include "kit/click_button.h"
#include "kit/popup_style.h"
#include "kit/text_formats.h"
#include "menu/art_names.h"
#include "services/settings.h"
#include "sound/audio_manager.h"
#include <cmath>

void SoundPage::build()
{
    const float width = usableWidth(m_resources);
    const Insets caps{5, 0, 5, 0};
    for (const auto& volume : VOLUMES) {
        auto thumb = make<ClickButton>(m_resources, ""); // silent
        thumb->setPicture(Art::SETTINGS_SOUND_THUMB);
        auto& slider = add<Slider>(panel(m_resources, Art::SETTINGS_SOUND_BAR, caps),
            panel(m_resources, Art::SETTINGS_SOUND_BACKGROUND, caps), std::move(thumb));
        slider.setWidth(std::floor(width * 0.55f));
        slider.setValue(m_resources.settings.number(volume.key));
        slider.on(CHANGE, lifetime(), [this, &volume, &slider] { m_resources.audio.setVolume(volume.group, slider.value()); });
        slider.on(
            Slider::SETTLED, lifetime(), [this, &volume, &slider] { m_resources.settings.set(volume.key, slider.value()); });

        auto& label = add<TextBox>(m_resources, Size{std::floor(width * 0.25f), slider.height()},
            boldText(28, 0xFFFFFF, Align::Left), m_resources.texts.get(volume.label), TextBox::Lines::Wrapped);
        m_rows.push_back({label, slider});
    }
}

void SoundPage::measure()
{
    const auto& [label, slider] = m_rows.front();
    const float free = m_size.width - label.width() - slider.width();
    const float between = std::floor(std::min(50.f, free / 3)), margin = std::floor((free - between) / 2);
    const auto count = float(m_rows.size());
    const float gap = std::floor(std::min(50.f, (m_size.height - count * slider.height()) / (count + 1)));
    float top = roundHalfUp((m_size.height + gap - count * (slider.height() + gap)) / 2);
    for (const auto& row : m_rows) {
        row.label.setPosition(margin, top);
        row.slider.setPosition(m_size.width - margin - row.slider.width(), top);
        top += slider.height() + gap;
    }
}
