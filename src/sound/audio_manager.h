#pragma once
#include "sound/sound_system.h"
#include "sound/sounds.h"

// The app's one entry for sound: everything is played by its name.
class AudioManager {
public:
    AudioManager(SoundDevice& device, Loop& loop)
        : m_system(device, loop)
    {
    }
    // `repeats` as in SoundController::play; SoundStream::Endless plays a loop without a gap. None: it is not loaded.
    // Otherwise the sound, also when it cannot be heard; hold it to stop it.
    std::shared_ptr<SoundController> play(std::string_view name, int repeats = 0);
    void await(const std::string& name); // a sound that is on its way, and silent until then
    // Takes the place of an older sound of this name, which is stopped. None: it did not load.
    void addSound(const std::string& name, SoundPtr sound, std::string_view group);
    void setVolume(std::string_view group, int percent);
    void setRunning(bool running) { m_system.setRunning(running); } // false: all sounds stand still

private:
    SoundSystem m_system;
    std::map<std::string, std::shared_ptr<SoundController>, std::less<>> m_sounds; // null: it is on its way
};
