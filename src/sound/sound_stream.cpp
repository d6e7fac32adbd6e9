#include "sound/sound_stream.h"
#include <algorithm>

SoundStream::SoundStream(SoundPtr sound, std::int64_t from, std::int64_t loopStart, int repeats)
    : m_reader(std::move(sound))
    , m_next(from)
    , m_loopStart(loopStart)
    , m_repeats(repeats)
{
}

std::int64_t SoundStream::read(std::span<float> samples)
{
    const auto wanted = std::ssize(samples) / 2;
    std::int64_t done = 0;
    bool foundNothing = false;
    while (done < wanted) {
        const auto got = m_reader.read(m_next, samples.subspan(static_cast<std::size_t>(2 * done)));
        done += got;
        m_next += got;
        if (done == wanted)
            break;
        if (m_repeats == 0)
            return done;
        // Even an endless loop may hold nothing to play: then it is silent.
        if (got == 0 && foundNothing) {
            std::fill(samples.begin() + 2 * done, samples.end(), 0.f);
            return wanted;
        }
        foundNothing = got == 0;
        m_next = m_loopStart;
        if (m_repeats > 0)
            --m_repeats;
    }
    return done;
}
