#pragma once
#include "platform/sound_device.h"
#include <SDL.h>

class SdlSound : public SoundDevice {
public:
    ~SdlSound() override { stop(); }
    bool start(Source source) override;
    void stop() override;

protected:
    static constexpr int PIECE = 1024; // frames, 23 ms: a click is heard when it is seen

private:
    virtual int pieceLength() { return PIECE; } // for which the device asks at once

    Source m_source;
    SDL_AudioDeviceID m_device = 0;
};
