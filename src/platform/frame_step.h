#pragma once
#include "platform/platform.h"
#include "platform/sdl_window.h"

// One frame, alike on every machine: what is due, then motion, then the picture if it changed.
class FrameStep {
public:
    FrameStep(Loop& loop, SdlWindow& window)
        : m_loop(loop)
        , m_window(window)
    {
    }
    bool run(Frames& frames, double seconds); // true: a picture was drawn
    // With the time since the frame before. What begins to move after a rest begins at its start.
    bool run(Frames& frames);

private:
    Loop& m_loop;
    SdlWindow& m_window;
    Uint64 m_last = 0;
    bool m_moving = false;
};
