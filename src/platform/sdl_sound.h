#pragma once
#include "platform/sound_device.h"
#include <SDL.h>

class SdlSound final : public SoundDevice {
public:
    ~SdlSound() override { stop(); }
    bool start(Source source) override;
    void stop() override;

private:
    Source m_source;
    SDL_AudioDeviceID m_device = 0;
};
