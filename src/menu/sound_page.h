#pragma once
#include "controls/slider.h"
#include "core/resources.h"
#include "kit/text_box.h"
#include "services/setting_keys.h"

// How loud music and effects are. They follow the finger; the settings keep where it has let go.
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
    void addRow(std::string_view text, std::string_view group, const SettingKey& volume);

    Resources& m_resources;
    std::vector<Row> m_rows;
};
