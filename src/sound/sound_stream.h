#pragma once
#include "sound/sound.h"

// What one playing of a sound delivers: from a frame on to its end, and then again from `loopStart` as often as asked.
class SoundStream {
public:
    static constexpr int Endless = -1;
    SoundStream(SoundPtr sound, std::int64_t from, std::int64_t loopStart, int repeats);
    // Fills the samples. Returns the number of frames: fewer than asked only when it has ended.
    std::int64_t read(std::span<float> samples);

private:
    SoundReader m_reader;
    std::int64_t m_next, m_loopStart;
    int m_repeats;
};
