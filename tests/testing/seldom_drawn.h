#pragma once
#include "platform/platform.h"
#include <utility>

// Frames that just pass by are not drawn, which would take most of the time; the platform's picture() draws one.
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
