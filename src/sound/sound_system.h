#pragma once
#include "core/loop.h"
#include "sound/mixer.h"
#include "sound/sound_controller.h"
#include <map>

// The root of all sounds. While any sound changes, a tick brings all of them up to date sixty times a second.
class SoundSystem final : public SoundNode {
public:
    SoundSystem(SoundDevice& device, Loop& loop);
    SoundNode& group(std::string_view name); // made when it is first asked for
    // A sound lives as long as somebody holds it. Nobody may hold it longer than the system lives.
    std::shared_ptr<SoundController> createSound(SoundPtr sound, std::string_view group);
    void setRunning(bool running); // false: all sounds stand still
    bool isRunning() const { return !m_mixer.isPaused(); }

private:
    friend class SoundController;
    std::shared_ptr<Voice> startVoice(std::unique_ptr<SoundStream> stream, const SoundTransform& transform);
    void wake();
    bool refresh(std::int64_t elapsed = 0) { return update(elapsed, {}); }
    void tick();

    Loop& m_loop;
    Mixer m_mixer;
    std::map<std::string, std::shared_ptr<SoundNode>, std::less<>> m_groups;
    Timer m_next{m_loop}; // until the next tick or, when all is silent, until the sound device closes
    std::int64_t m_lastTick = 0;
    bool m_isCalm = false; // nothing changes
    Lifetime m_lifetime;
};
