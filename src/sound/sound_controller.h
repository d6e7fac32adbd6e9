#pragma once
#include "sound/sound.h"
#include "sound/sound_node.h"
#include "sound/sound_stream.h"
#include <string>

class SoundController;
class SoundSystem;
class Voice;

inline constexpr EventType<> SOUND_COMPLETE{"soundComplete"}; // it has ended or was stopped

// Changes a sound a little each frame: a fade.
class SoundMod {
public:
    virtual ~SoundMod() = default;
    virtual int priority() const { return 0; } // the highest is asked first
    virtual void update(SoundController& sound, std::int64_t elapsed) = 0; // milliseconds since the last frame
};

// Plays one sound, once at a time.
class SoundController final : public SoundNode {
public:
    SoundController(SoundSystem& system, SoundPtr sound, const SoundTransform& group);
    ~SoundController() override;

    // From this millisecond on, and then `repeats` times again. False: it cannot be heard.
    bool play(double start = 0, int repeats = 0);
    // Without end and without a gap. The silence before the sound is left out. Goes on where the last loop was stopped.
    bool playLoop();
    void stop();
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
    std::int64_t m_from = 0, m_repeatFrom = 0; // of the present playing, in frames
    std::optional<std::int64_t> m_loopStart, m_loopPosition;
    bool m_isLoop = false;
    std::vector<std::shared_ptr<SoundMod>> m_mods;
};
