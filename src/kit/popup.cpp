#include "kit/popup.h"
#include "platform/back_keys.h"
#include "sound/audio_manager.h"

void Popup::build()
{
    on(ADDED_TO_STAGE, lifetime(), [this] {
        m_shown.emplace();
        m_resources.backKeys.add(*m_shown, [this] { goBack(); });
        if (const auto sound = std::exchange(m_sound, {}); !sound.empty())
            m_resources.audio.play(sound);
    });
    on(REMOVED_FROM_STAGE, lifetime(), [this] { m_shown.reset(); });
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
