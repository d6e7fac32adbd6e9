#pragma once
#include "platform/sound_device.h"
#include <cstdint>

// Plays in step with the moved clock, for nobody.
class SilentSound final : public SoundDevice {
public:
    bool start(Source source) override
    {
        m_source = std::move(source);
        return true;
    }
    void stop() override { m_source = {}; }
    void pass(std::int64_t time);

private:
    Source m_source;
    std::int64_t m_owed = 0; // samples, in parts of the clock's second
};
