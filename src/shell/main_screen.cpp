#include "shell/main_screen.h"
#include "kit/backdrops.h"
#include "sound/audio_manager.h"

void MainScreen::build()
{
    add(lobbyBackground(m_resources));
    m_header = &add<Header>(m_resources);
    m_header->offer(false, false);
    m_resources.audio.play(AppSound::TO_LOBBY);
    m_music = m_resources.audio.play(AppSound::LOBBY_LOOP, SoundStream::Endless);
}
