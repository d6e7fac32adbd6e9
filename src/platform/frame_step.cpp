#include "platform/frame_step.h"
#include "core/uncaught.h"

bool FrameStep::run(Frames& frames, double seconds)
{
    m_window.makeCurrent();
    m_loop.turn();
    const bool changed = frames.advance(seconds);
    if (!m_window.takeExposed() && !changed)
        return false;
    frames.draw();
    m_window.swap();
    return true;
}

bool FrameStep::run(Frames& frames)
{
    const auto now = SDL_GetPerformanceCounter();
    const auto passed
        = static_cast<double>(now - std::exchange(m_last, now)) / static_cast<double>(SDL_GetPerformanceFrequency());
    bool drawn = false;
    runGuarded([&] { drawn = run(frames, m_moving ? passed : 1.0 / 60); });
    m_moving = frames.isMoving();
    return drawn;
}
