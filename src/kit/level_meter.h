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
    // `level` is the whole level plus the part of the way to the next one that has been done: see levelOf().
    void setLevel(double level, Change change = Change::Roll);

private:
    void build() override;
    void measure() override;
    void show();
    void placeSparkle();
    void removeSparks();
    FrameAnimation* addSparks(std::string_view frames);

    Resources& m_resources;
    Of m_of;
    RollingNumber m_shown; // hundredths of a level
    std::optional<double> m_level; // empty until the first level is set
    float m_room = 0; // the width of the full bar
    SlicedImage* m_bar = nullptr;
    Image* m_icon = nullptr;
    Label* m_number = nullptr;
    // `m_sparkle` is at the end of the bar while it grows, and `m_glow` comes when a level is reached.
    FrameAnimation *m_sparkle = nullptr, *m_glow = nullptr;
};
