#pragma once
#include "controls/slider.h"
#include "core/resources.h"
#include "kit/text_box.h"
#include "services/setting_keys.h"

// Sets how loud music and effects are. The volume follows the finger, and is saved when the finger lets go.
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
