#pragma once
#include "sound/sound_system.h"
#include "sound/sounds.h"

// All sounds of the app are played here, by their names.
class AudioManager {
public:
    AudioManager(SoundDevice& device, Loop& loop)
        : m_system(device, loop)
    {
    }
    // For `repeats` see SoundController::play(); SoundStream::ENDLESS plays a loop without a gap. Returns null if the sound
    // is not loaded, and otherwise the sound, even if it cannot be heard. Hold the sound to be able to stop it.
    std::shared_ptr<SoundController> play(std::string_view name, int repeats = 0);
    void announce(const std::string& name); // the sound will be added later; until then, playing it is silent and no fault
    // Adds a sound in place of an older one of this name: music goes on with it, anything else stops.
    void addSound(const std::string& name, SoundPtr sound, std::string_view group);
    void setVolume(std::string_view group, int percent);
    void setRunning(bool running) { m_system.setRunning(running); } // false: all sounds stand still

private:
    SoundSystem m_system;
    std::map<std::string, std::shared_ptr<SoundController>, std::less<>> m_sounds; // null while the sound is being loaded
};
