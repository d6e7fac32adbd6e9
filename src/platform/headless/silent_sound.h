#pragma once
#include "platform/sound_device.h"
#include <cstdint>

// Takes sound in step with the MovedClock, and lets nobody hear it.
class SilentSound final : public SoundDevice {
public:
    bool start(Source source) override
    {
        m_source = std::move(source);
        return true;
    }
    void stop() override { m_source = {}; }
    void pass(std::int64_t time); // in sixtieths of a millisecond, like MovedClock

private:
    Source m_source;
    std::int64_t m_time = 0; // since the start
    std::int64_t m_pairs = 0; // how many pairs of samples the source has given
};
