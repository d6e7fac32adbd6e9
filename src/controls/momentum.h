#pragma once
#include <algorithm>
#include <optional>

// Moves a list on its one axis while no finger holds it. The list coasts with friction. A spring pulls it back to an edge that
// it has passed, or to a target, and never swings. The path is the same for frames of any length.
class Momentum {
public:
    void setEnd(float end) { m_end = std::max(end, 0.f); } // the list may rest between 0 and here
    float end() const { return m_end; }
    float position() const { return m_position; }
    bool isMoving() const { return m_moving; }

    void hold(float position); // stops there
    void coast(float velocity); // pixels per second
    void pullTo(float target, float velocity = 0);
    void step(double seconds);
    float landing(float velocity) const; // where the list would coast to
    std::optional<float> arrival() const; // where a spring has all but brought the list, so that it looks at rest

private:
    float nearest(float position) const { return std::clamp(position, 0.f, m_end); }
    double coastFor(double seconds); // returns the time that is left after the list has reached an edge
    void springFor(double seconds);

    float m_end = 0, m_position = 0, m_velocity = 0;
    std::optional<float> m_target; // of the spring
    bool m_moving = false;
};

// Returns how far something follows a finger that has pulled it `distance` beyond its edge: less and less, and never as far
// as `room` pixels.
float stretched(float distance, float room);
float unstretched(float distance, float room); // the reverse: how far the finger has gone
