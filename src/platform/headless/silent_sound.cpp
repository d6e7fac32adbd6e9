#include "platform/headless/silent_sound.h"
#include "platform/headless/moved_clock.h"
#include <algorithm>

void SilentSound::pass(std::int64_t time)
{
    constexpr auto Second = 1000 * MovedClock::MILLISECOND;
    m_owed += time * RATE;
    float samples[256];
    for (auto left = m_owed / Second * 2; left > 0 && m_source; left -= std::ssize(samples))
        m_source(std::span(samples).first(static_cast<std::size_t>(std::min<std::int64_t>(left, std::ssize(samples)))));
    m_owed %= Second;
}
