#pragma once
#include "controls/control.h"
#include "controls/momentum.h"

enum class Axis { Horizontal, Vertical };

// A drag begins, or the contents begin to move by themselves.
inline constexpr EventType<> SCROLL_START{"scrollStart"};
inline constexpr EventType<> SCROLL{"scroll"}; // position() or end() has changed
inline constexpr EventType<> SCROLL_END{"scrollEnd"}; // all is at rest, and no finger drags

// Shows a part of contents that are longer than itself. They follow the finger, coast on, and can be pulled a little beyond
// their ends. Contents that fit do not move at all.
class Scroller final : public Control {
public:
    explicit Scroller(Axis axis)
        : m_axis(axis)
    {
    }

    Node& content() const { return *m_content; }
    void setContentLength(float length);
    float contentLength() const { return m_length; }
    float viewLength() const { return along(m_size); }
    Axis axis() const { return m_axis; }
    float along(Size size) const { return m_axis == Axis::Horizontal ? size.width : size.height; }
    float along(Point point) const { return m_axis == Axis::Horizontal ? point.x : point.y; }

    float position() const { return m_momentum.position(); }
    float end() const { return m_momentum.end(); } // the last position
    void setPosition(float position); // at once
    void glideTo(float position);

    void setPageLength(float length); // the contents come to rest only at multiples of this; 0 means anywhere
    int page() const;
    int pageCount() const; // at least 1
    void glideToPage(int page);

    bool isScrolling() const { return m_frames.has_value(); }

private:
    void build() override;
    void measure() override;
    void onTouch(const TouchEvent& event);
    void grab(const Touch& touch);
    void drag(const Touch& touch);
    void letGo();
    void frame(double seconds);
    void listenToWheel();
    void start();
    void moved();
    void settle();

    Axis m_axis;
    Node* m_content = nullptr;
    Momentum m_momentum;
    float m_length = 0, m_pageLength = 0;
    std::optional<float> m_goal; // where glideTo() sends the contents, until a finger drags them elsewhere

    struct Finger {
        int id;
        float from; // where the finger was when the contents were at `position`
        float position; // without the resistance that the contents show beyond their ends
        bool drags;
        float lastPosition; // of the contents, at the last frame
        float speed = 0; // at which the finger moves the contents, in pixels per second
    };
    std::optional<Finger> m_finger;
    std::optional<Lifetime> m_frames; // exists while the contents scroll
    std::optional<Lifetime> m_wheel;
    float m_turned = 0; // how far the wheel has turned in one direction
};
