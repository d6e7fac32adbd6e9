#pragma once
#include "sound/sound.h"
#include "sound/sound_node.h"
#include "sound/sound_stream.h"
#include <string>

class SoundController;
class SoundSystem;
class Voice;

inline constexpr EventType<> SOUND_COMPLETE{"soundComplete"}; // it has ended or was stopped

// Changes a sound a little with each tick of the SoundSystem, for example to fade it.
class SoundMod {
public:
    virtual ~SoundMod() = default;
    virtual int priority() const { return 0; } // mods with a higher number are updated first
    virtual void update(SoundController& sound, std::int64_t elapsed) = 0; // milliseconds since the last tick
};

// Plays one sound. A new play stops the one before.
class SoundController final : public SoundNode {
public:
    SoundController(SoundSystem& system, SoundPtr sound, const SoundTransform& group);
    ~SoundController() override;

    // Plays from the millisecond `start` on, and then `repeats` times again. Returns false if the sound cannot be heard.
    bool play(double start = 0, int repeats = 0);
    // Plays the sound again and again without a gap, and without the silence before it. A new loop goes on where the last
    // loop was stopped.
    bool playLoop();
    void stop();
    void setSound(SoundPtr sound); // A loop that plays goes on with this one. Any other play stops, and all mods end.
    bool isPlaying() const { return m_voice != nullptr; }
    double position() const; // milliseconds
    double length() const { return m_sound->milliseconds(); }

    void addMod(std::shared_ptr<SoundMod> mod);
    void removeMod(const SoundMod& mod);
    const std::vector<std::shared_ptr<SoundMod>>& mods() const { return m_mods; }

    bool update(std::int64_t elapsed, const SoundTransform& parent) override;

private:
    bool playFrom(std::int64_t from, std::int64_t repeatFrom, int repeats);
    std::int64_t frame() const;

    SoundSystem& m_system;
    SoundPtr m_sound;
    std::shared_ptr<Voice> m_voice;
    // The next four numbers are frames of the sound.
    std::int64_t m_from = 0; // where the present play began
    std::int64_t m_repeatFrom = 0; // where the present play goes on after the sound's end
    std::optional<std::int64_t> m_endOfSilence; // found by the first loop; every loop repeats from there
    std::int64_t m_nextLoopFrom = 0; // where the last loop was stopped
    bool m_isLoop = false;
    int m_delay = 0; // updates until the device takes the first frame
    std::vector<std::shared_ptr<SoundMod>> m_mods;
};
