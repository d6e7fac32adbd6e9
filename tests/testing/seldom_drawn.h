#pragma once
#include "platform/platform.h"
#include <utility>

// Leaves out frames that nobody looks at, since drawing them would take most of the time. When time passes, the platform calls
// draw() right after advance() has said that the picture changed: such a call does nothing. When a test takes a picture, the
// platform calls draw() alone, which draws.
class SeldomDrawn final : public Frames {
public:
    explicit SeldomDrawn(Frames& frames)
        : m_frames(frames)
    {
    }
    bool advance(double seconds) override { return m_passesBy = m_frames.advance(seconds); }
    bool isMoving() const override { return m_frames.isMoving(); }
    void draw() override
    {
        if (!std::exchange(m_passesBy, false))
            m_frames.draw();
    }

private:
    Frames& m_frames;
    bool m_passesBy = false;
};
