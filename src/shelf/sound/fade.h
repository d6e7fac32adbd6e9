#pragma once
#include "sound/sound_controller.h"

enum class AfterFade { Stop, PlayOn };

// Moves a sound's volume evenly to another, then removes itself.
class Fade final : public SoundMod {
public:
    // These return the sound's new fade, which removeMod() can end early.
    static std::shared_ptr<Fade> to(
        SoundController& sound, double volume, std::int64_t milliseconds, AfterFade after = AfterFade::PlayOn);
    static std::shared_ptr<Fade> out(SoundController& sound, std::int64_t milliseconds)
    {
        return to(sound, 0, milliseconds, AfterFade::Stop);
    }
    // Waits until only so many milliseconds of the sound are left, and then fades it out.
    static std::shared_ptr<Fade> outAtEnd(SoundController& sound, std::int64_t milliseconds);
    static void removeFrom(SoundController& sound); // all fades, and no other mods

    void update(SoundController& sound, std::int64_t elapsed) override;

private:
    double m_from = 1, m_to = 1;
    std::int64_t m_duration = 0, m_elapsed = 0;
    AfterFade m_after = AfterFade::PlayOn;
    bool m_isAtEnd = false;
};
