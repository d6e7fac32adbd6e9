#pragma once
#include "controls/control.h"
#include "core/resources.h"
#include "display/frame_animation.h"
#include "display/label.h"
#include "display/rolling_number.h"

// A level as a number, and a bar that fills on the way to the next one.
class LevelMeter final : public Control {
public:
    enum class Of { Player, Game };
    LevelMeter(Resources& resources, Of of);

    enum class Change { Roll, Jump };
    // The whole level and the part that has been done of the way to the next one: see levelOf().
    void setLevel(double level, Change change = Change::Roll);

private:
    void build() override;
    void measure() override;
    void show();
    void placeSparkle();
    void finish();
    FrameAnimation* addSparks(std::string_view frames);

    Resources& m_resources;
    Of m_of;
    RollingNumber m_shown; // hundredths of a level
    std::optional<double> m_level; // none yet
    float m_room = 0; // for the full bar
    SlicedImage* m_bar = nullptr;
    Image* m_icon = nullptr;
    Label* m_number = nullptr;
    FrameAnimation *m_sparkle = nullptr, *m_glow = nullptr; // at the end of the bar while it grows; when a level is reached
};
