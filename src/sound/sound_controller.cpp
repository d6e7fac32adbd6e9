#include "sound/sound_controller.h"
#include "core/log.h"
#include "sound/mixer.h"
#include "sound/sound_system.h"
#include <algorithm>

namespace {

// Returns the sound's first frame that is not exactly silent. The music waits for this search, so it covers only the beginning
// of the sound: as many bytes of samples as the compressed sound has.
std::int64_t endOfSilence(const SoundPtr& sound)
{
    constexpr auto FrameSize = 2 * sizeof(float);
    const auto limit = std::min(sound->frames(), static_cast<std::int64_t>((sound->encodedSize() + FrameSize - 1) / FrameSize));
    SoundReader reader(sound);
    float samples[2 * 512];
    for (std::int64_t frame = 0; frame < limit;) {
        const auto got = reader.read(frame, samples);
        if (got == 0)
            break;
        const auto found = std::find_if(samples, samples + 2 * got, [](float sample) { return sample != 0; });
        if (found != samples + 2 * got)
            return std::min(limit, frame + (found - samples) / 2);
        frame += got;
    }
    return limit;
}

}

SoundController::SoundController(SoundSystem& system, SoundPtr sound, const SoundTransform& group)
    : m_system(system)
    , m_sound(std::move(sound))
{
    SoundNode::update(0, group);
}

SoundController::~SoundController()
{
    if (m_voice)
        m_voice->stop();
}

bool SoundController::play(double start, int repeats)
{
    m_isLoop = false;
    return playFrom(static_cast<std::int64_t>(start * SoundDevice::RATE / 1000), 0, repeats);
}

bool SoundController::playLoop()
{
    if (!m_endOfSilence)
        m_nextLoopFrom = m_endOfSilence.emplace(endOfSilence(m_sound));
    m_isLoop = true;
    return playFrom(m_nextLoopFrom, *m_endOfSilence, SoundStream::ENDLESS);
}

bool SoundController::playFrom(std::int64_t from, std::int64_t repeatFrom, int repeats)
{
    if (m_voice)
        m_voice->stop();
    m_system.refresh(); // applies volumes that were set since the last tick
    m_from = from;
    m_delay = 0;
    m_repeatFrom = repeatFrom;
    m_voice = m_system.startVoice(std::make_unique<SoundStream>(m_sound, from, repeatFrom, repeats), globalTransform());
    if (!m_voice)
        Logger("SoundNode").error("Unable to create sound channel (no sound card, > 32 sounds)");
    return m_voice != nullptr;
}

void SoundController::stop()
{
    if (m_isLoop && m_voice)
        m_nextLoopFrom = frame();
    if (m_voice)
        m_voice->stop();
    m_voice = nullptr;
    dispatch(SOUND_COMPLETE);
}

void SoundController::setSound(SoundPtr sound)
{
    if (sound == m_sound)
        return;
    const bool goesOn = m_isLoop && m_voice;
    m_mods.clear();
    stop();
    m_sound = std::move(sound);
    m_endOfSilence.reset();
    if (goesOn)
        playLoop();
}

std::int64_t SoundController::frame() const
{
    const auto frame = m_from + (m_voice ? m_voice->played() : 0); // counts on through all repeats
    const auto round = m_sound->frames() - m_repeatFrom; // none if the sound is nothing but silence
    return frame < m_sound->frames() || round <= 0 ? frame : m_repeatFrom + (frame - m_repeatFrom) % round;
}

double SoundController::position() const
{
    return m_voice ? static_cast<double>(frame()) * 1000 / SoundDevice::RATE : 0;
}

void SoundController::addMod(std::shared_ptr<SoundMod> mod)
{
    const auto place
        = std::find_if(m_mods.begin(), m_mods.end(), [&](auto& other) { return other->priority() < mod->priority(); });
    m_mods.insert(place, std::move(mod));
    m_system.wake();
}

void SoundController::removeMod(const SoundMod& mod)
{
    std::erase_if(m_mods, [&](const auto& other) { return other.get() == &mod; });
}

bool SoundController::update(std::int64_t elapsed, const SoundTransform& parent)
{
    for (const auto& mod : std::vector(m_mods)) // a mod may remove itself
        mod->update(*this, elapsed);
    SoundNode::update(elapsed, parent);
    if (m_voice) {
        m_voice->setGain(globalTransform().volume, globalTransform().pan);
        // A page's device takes nothing before the player's first tap, and an effect would then come too late. The updates are
        // counted and not the time, since a busy app holds up the device, too.
        constexpr int TooLate = 30;
        const bool isLate = !m_isLoop && m_voice->played() == 0 && ++m_delay > TooLate;
        if (isLate || m_voice->hasEnded())
            stop();
    }
    return (m_voice && !m_isLoop) || !m_mods.empty(); // the end of a sound must be noticed at once, and a loop has none
}
