#include "platform/headless/silent_sound.h"
#include "platform/headless/moved_clock.h"
#include <algorithm>

void SilentSound::pass(std::int64_t time)
{
    constexpr auto Second = 1000 * MovedClock::MILLISECOND;
    m_time += time;
    const auto before = m_pairs;
    m_pairs = m_time * RATE / Second;
    float samples[256];
    for (auto left = 2 * (m_pairs - before); left > 0 && m_source; left -= std::ssize(samples))
        m_source(std::span(samples).first(static_cast<std::size_t>(std::min<std::int64_t>(left, std::ssize(samples)))));
}
