#pragma once
#include "platform/platform.h"
#include <utility>

// Does not draw frames that just pass by, since drawing would take most of the time. The platform draws such a frame right after
// advance() has said that the picture changed. Only its picture() draws without that, and gets a whole frame.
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
