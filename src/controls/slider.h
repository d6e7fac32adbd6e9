#pragma once
#include "controls/button.h"

// A value from 0 to 100 in whole steps, which a thumb sets along a track. CHANGE comes at each step, also while it is
// dragged, and when code sets another value.
class Slider final : public Control {
public:
    static constexpr int END = 100;
    static constexpr EventType<> SETTLED{"sliderSettled"}; // a finger has let go of it, at another value than before

    // The track in two pieces, before and after the thumb. The thumb overhangs the track's ends by half its width.
    Slider(std::unique_ptr<Node> before, std::unique_ptr<Node> after, std::unique_ptr<Button> thumb);
    int value() const { return m_value; }
    void setValue(int value);

private:
    void build() override;
    void measure() override;
    bool hits(Point own) const override;
    void onTouch(const TouchEvent& event);
    void letGo();

    std::unique_ptr<Node> m_madeBefore, m_madeAfter; // until they are built in
    std::unique_ptr<Button> m_madeThumb;
    Node *m_before = nullptr, *m_after = nullptr;
    Button* m_thumb = nullptr;
    int m_value = 0;
    int m_valueBefore = 0; // when the finger came
    std::optional<int> m_touch;
    float m_grip = 0; // from the thumb's centre to the finger
};
