#pragma once
#include "sound/sound.h"

// Delivers the samples for one play of a sound: from the frame `from` to its end, and then `repeats` times again from
// `loopStart`.
class SoundStream {
public:
    static constexpr int ENDLESS = -1;
    SoundStream(SoundPtr sound, std::int64_t from, std::int64_t loopStart, int repeats);
    // Fills the samples. Returns the number of frames: fewer than asked only when the sound has ended.
    std::int64_t read(std::span<float> samples);

private:
    SoundReader m_reader;
    std::int64_t m_next, m_loopStart;
    int m_repeats;
};
