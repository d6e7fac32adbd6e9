#include "controls/momentum.h"
#include <cmath>

namespace {
constexpr double FRICTION = 2; // the speed falls by a factor e in 1/2 s
constexpr double STIFFNESS = 13; // the distance to the spring's target falls by a factor e in 1/13 s
constexpr float STOP_SPEED = 12; // pixels per second: slower looks like standing
constexpr float STOP_DISTANCE = 0.5f;
constexpr float GIVE = 0.55f; // share of the finger's way that is followed just beyond the edge
}

void Momentum::hold(float position)
{
    m_position = position;
    m_velocity = 0;
    m_target.reset();
    m_moving = false;
}

void Momentum::coast(float velocity)
{
    m_velocity = velocity;
    m_target.reset();
    if (m_position != nearest(m_position))
        m_target = nearest(m_position);
    m_moving = m_target || std::abs(velocity) > STOP_SPEED;
}

void Momentum::pullTo(float target, float velocity)
{
    m_velocity = velocity;
    m_target = nearest(target);
    m_moving = m_position != *m_target || velocity != 0;
}

float Momentum::landing(float velocity) const
{
    return nearest(m_position + velocity / float(FRICTION));
}

std::optional<float> Momentum::arrival() const
{
    constexpr float Near = 8, Slow = 100; // a faster list only passes its target
    const bool arrives = m_target && std::abs(*m_target - m_position) < Near && std::abs(m_velocity) < Slow;
    return arrives ? std::optional(nearest(*m_target)) : std::nullopt;
}

void Momentum::step(double seconds)
{
    if (!m_moving)
        return;
    if (!m_target)
        seconds = coastFor(seconds);
    if (m_target)
        springFor(seconds);
}

// After t seconds, the speed and the way that is still to go have fallen to the share exp(-FRICTION * t).
double Momentum::coastFor(double seconds)
{
    const double way = m_velocity / FRICTION; // all that the list can still go
    const double edge = m_velocity > 0 ? m_end : 0;
    // The edge comes after this share of the way: never if that is 1 or more. A share below 0 means that the list has become
    // shorter and has passed the edge already. Then the list is put back at the edge.
    const double share = (edge - m_position) / way;
    const double untilEdge = share < 1 ? -std::log(1 - std::max(share, 0.)) / FRICTION : seconds;
    const double coasted = std::min(seconds, untilEdge);
    const double left = std::exp(-FRICTION * coasted);
    m_position += float(way * (1 - left));
    m_velocity *= float(left);
    if (untilEdge < seconds)
        m_target = m_position = float(edge);
    else if (std::abs(m_velocity) < STOP_SPEED)
        hold(m_position);
    return seconds - coasted;
}

// The exact solution for a spring with critical damping: the fastest that does not swing.
void Momentum::springFor(double seconds)
{
    const double offset = m_position - *m_target;
    const double rate = m_velocity + STIFFNESS * offset;
    const double left = std::exp(-STIFFNESS * seconds);
    const double newOffset = (offset + rate * seconds) * left;
    m_velocity = float(rate * left - STIFFNESS * newOffset);
    m_position = float(*m_target + newOffset);
    if (std::abs(newOffset) < STOP_DISTANCE && std::abs(m_velocity) < STOP_SPEED)
        hold(*m_target);
}

float stretched(float distance, float room)
{
    return room > 0 ? distance * room * GIVE / (room + GIVE * distance) : 0;
}
float unstretched(float distance, float room)
{
    // What was pulled further than `room` while that was larger counts as being at its edge.
    return distance < room ? distance * room / (GIVE * (room - distance)) : 0;
}
