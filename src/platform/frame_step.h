#pragma once
#include "platform/platform.h"
#include "platform/sdl_window.h"

// Runs one frame, in the same way on every machine: first what is due, then motion, then the picture if it has changed.
class FrameStep {
public:
    FrameStep(Loop& loop, SdlWindow& window)
        : m_loop(loop)
        , m_window(window)
    {
    }
    bool run(Frames& frames, double seconds); // true: a picture was drawn
    // Uses the time since the last frame. After a rest it counts one sixtieth of a second, so that what begins to move does
    // not jump.
    bool run(Frames& frames);

private:
    Loop& m_loop;
    SdlWindow& m_window;
    Uint64 m_last = 0;
    bool m_moving = false;
};
