#pragma once
#include "platform/sdl_sound.h"

extern "C" int web_sound_piece(int least);

class WebSound final : public SdlSound {
    int pieceLength() override { return web_sound_piece(PIECE); }
};
