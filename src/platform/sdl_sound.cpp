#include "platform/sdl_sound.h"
#include "core/log.h"

bool SdlSound::start(Source source)
{
    stop();
    m_source = std::move(source);
    SDL_AudioSpec wanted{};
    wanted.freq = RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = static_cast<Uint16>(pieceLength());
    wanted.userdata = this;
    wanted.callback = [](void* self, Uint8* bytes, int size) {
        static_cast<SdlSound*>(self)->m_source({reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
    };
    // If the device wants another format, SDL converts the sound.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (m_device == 0) {
        Logger("SoundDevice").info("no sound: {reason}", {{"reason", SDL_GetError()}});
        return false;
    }
    SDL_PauseAudioDevice(m_device, 0);
    return true;
}

void SdlSound::stop()
{
    if (m_device != 0)
        SDL_CloseAudioDevice(std::exchange(m_device, 0)); // returns when the source is no longer running
}
