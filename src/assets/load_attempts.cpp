#include "assets/load_attempts.h"

void LoadAttempts::reset()
{
    m_pause.stop();
    m_repeats = 0;
}

bool LoadAttempts::repeat(Loop::Task load)
{
    constexpr int MostRepeats = 5, FirstPause = 200; // ms
    if (m_repeats == MostRepeats)
        return false;
    m_pause.once(++m_repeats * FirstPause, std::move(load));
    return true;
}
