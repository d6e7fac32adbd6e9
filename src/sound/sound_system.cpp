#include "sound/sound_system.h"

namespace {
constexpr std::int64_t TICK = 16, REFILL = 100, UNTIL_REST = 60'000; // milliseconds
}

SoundSystem::SoundSystem(SoundDevice& device, Loop& loop)
    : m_loop(loop)
    , m_mixer(device)
{
    on(SOUND_TRANSFORM_CHANGED, m_lifetime, [this] { wake(); });
}

SoundNode& SoundSystem::group(std::string_view name)
{
    auto found = m_groups.find(name);
    if (found == m_groups.end()) {
        found = m_groups.emplace(name, std::make_shared<SoundNode>()).first;
        found->second->on(SOUND_TRANSFORM_CHANGED, m_lifetime, [this] { wake(); });
        addChild(found->second);
    }
    return *found->second;
}

std::shared_ptr<SoundController> SoundSystem::createSound(SoundPtr sound, std::string_view groupName)
{
    auto& parent = group(groupName);
    auto controller = std::make_shared<SoundController>(*this, std::move(sound), parent.globalTransform());
    parent.addChild(controller);
    return controller;
}

std::shared_ptr<Voice> SoundSystem::startVoice(std::unique_ptr<SoundStream> stream, const SoundTransform& transform)
{
    wake();
    return m_mixer.play(std::move(stream), transform.volume, transform.pan);
}

void SoundSystem::setRunning(bool running)
{
    if (!running) {
        m_next.stop();
        return m_mixer.pause();
    }
    m_mixer.resume();
    wake();
}

void SoundSystem::wake()
{
    if (m_mixer.isPaused() || (m_next.isRunning() && !m_isCalm))
        return;
    m_lastTick = m_loop.clock().now();
    m_isCalm = false;
    m_next.once(TICK, [this] { tick(); });
}

// Music that just plays on needs only its reserve filled now and then, and the app can sleep in between.
void SoundSystem::tick()
{
    const auto now = m_loop.clock().now();
    m_isCalm = !refresh(now - std::exchange(m_lastTick, now));
    const bool isPlaying = m_mixer.decodeAhead(); // only now, since a sound may have begun because another one has ended
    if (isPlaying || !m_isCalm)
        m_next.once(m_isCalm ? REFILL : TICK, [this] { tick(); });
    else
        m_next.once(UNTIL_REST, [this] { m_mixer.rest(); });
}
