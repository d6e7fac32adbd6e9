#pragma once
#include "controls/slider.h"
#include "core/resources.h"
#include "kit/text_box.h"
#include "menu/text_keys.h"
#include "services/setting_keys.h"
#include "sound/sounds.h"

// What the player can make louder or quieter, from top to bottom.
inline constexpr struct Volume {
    std::string_view label, group; // the key of a text, and a SoundGroup
    const SettingKey& key;
} VOLUMES[]{{SettingMessage::SOUND_MUSIC, SoundGroup::MUSIC, Setting::VOLUME_MUSIC},
    {SettingMessage::SOUND_FX, SoundGroup::FX, Setting::VOLUME_FX}};

// Has a slider for each of these volumes. A volume follows the finger, and is saved when the finger lets go.
class SoundPage final : public Control {
public:
    explicit SoundPage(Resources& resources)
        : m_resources(resources)
    {
    }

private:
    struct Row {
        TextBox& label;
        Slider& slider;
    };
    void build() override;
    void measure() override;

    Resources& m_resources;
    std::vector<Row> m_rows;
};
