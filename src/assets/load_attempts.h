#pragma once
#include "core/loop.h"

// When art that the game cannot do without is missing after a load, the owner loads it again, each time after a longer pause.
class LoadAttempts final {
public:
    explicit LoadAttempts(Loop& loop)
        : m_pause(loop)
    {
    }
    void reset();
    // Calls `load` after a pause. Returns false, and does nothing, if `load` has been called often enough since reset().
    bool repeat(Loop::Task load);

private:
    Timer m_pause;
    int m_repeats = 0;
};
