#pragma once
#include "platform/sdl_sound.h"

extern "C" {
int web_sound_piece(int least);
void web_sound_end();
}

class WebSound final : public SdlSound {
    int pieceLength() override { return web_sound_piece(PIECE); }
    void stop() override
    {
        web_sound_end();
        SdlSound::stop();
    }
};
