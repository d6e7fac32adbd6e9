#include "kit/popup.h"
#include "platform/window.h"
#include "sound/audio_manager.h"

void Popup::build()
{
    on(BACK, lifetime(), [this] { goBack(); });
    on(ADDED_TO_STAGE, lifetime(), [this] {
        if (const auto sound = std::exchange(m_sound, {}); !sound.empty())
            m_resources.audio.play(sound);
    });
}

void Popup::setBusy(bool busy)
{
    m_isBusy = busy;
    if (m_closer)
        m_closer->setEnabled(!busy);
}

void Popup::leave()
{
    if (!m_isBusy)
        close();
}

void Popup::goBack()
{
    if (m_closer)
        leave();
}
