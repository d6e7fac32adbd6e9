#include "shelf/sound/fade.h"

std::shared_ptr<Fade> Fade::to(SoundController& sound, double volume, std::int64_t milliseconds, AfterFade after)
{
    auto fade = std::make_shared<Fade>();
    fade->m_from = sound.volume();
    fade->m_to = volume;
    fade->m_duration = milliseconds;
    fade->m_after = after;
    sound.addMod(fade);
    return fade;
}

std::shared_ptr<Fade> Fade::outAtEnd(SoundController& sound, std::int64_t milliseconds)
{
    auto fade = out(sound, milliseconds);
    fade->m_isAtEnd = true;
    return fade;
}

void Fade::removeFrom(SoundController& sound)
{
    for (const auto& mod : std::vector(sound.mods()))
        if (dynamic_cast<const Fade*>(mod.get()))
            sound.removeMod(*mod);
}

void Fade::update(SoundController& sound, std::int64_t elapsed)
{
    if (m_isAtEnd && sound.length() - sound.position() > static_cast<double>(m_duration)) {
        m_from = sound.volume();
        return;
    }
    if (sound.isPlaying()) {
        const double part = m_elapsed >= m_duration ? 1 : static_cast<double>(m_elapsed) / static_cast<double>(m_duration);
        sound.setVolume(part == 1 ? m_to : m_from + (m_to - m_from) * part);
        if (sound.volume() == m_to) {
            sound.removeMod(*this);
            if (m_after == AfterFade::Stop)
                sound.stop();
        }
    }
    m_elapsed += elapsed; // also while the sound does not play: the fade then goes on unheard
}
