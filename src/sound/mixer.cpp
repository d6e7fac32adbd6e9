#include "sound/mixer.h"
#include <algorithm>

void Voice::setGain(double volume, double pan)
{
    m_left = static_cast<float>(volume * std::min(1.0, 1 - pan));
    m_right = static_cast<float>(volume * std::min(1.0, 1 + pan));
}

void Voice::stop()
{
    // A voice that has just ended must stay free, so only a playing voice is stopped.
    auto playing = State::Playing;
    m_state.compare_exchange_strong(playing, State::Stopping); // fades out within the device's next piece
}

void Voice::begin(std::unique_ptr<SoundStream> stream, double volume, double pan)
{
    m_stream = std::move(stream);
    m_ring.resize(2 * RESERVE);
    m_given = m_taken = 0;
    m_isComplete = false;
    setGain(volume, pan);
    m_nowLeft = m_left;
    m_nowRight = m_right;
    decodeAhead(RESERVE / 2); // Mixer::decodeAhead() adds the rest
    m_state = State::Playing;
}

void Voice::decodeAhead(std::uint64_t frames)
{
    while (frames > 0 && !m_isComplete) {
        const auto start = m_given % RESERVE;
        const auto untilEndOfRing = RESERVE - start, free = RESERVE - (m_given - m_taken);
        const auto room = std::min({frames, free, untilEndOfRing});
        if (room == 0)
            return;
        const auto got = static_cast<std::uint64_t>(m_stream->read(std::span(m_ring).subspan(2 * start, 2 * room)));
        m_given += got;
        m_isComplete = got < room;
        frames -= room;
    }
}

void Voice::mixInto(std::span<float> samples)
{
    const auto state = m_state.load();
    if (state == State::Free)
        return;
    const bool isComplete = m_isComplete; // read before m_given, which is final if this is true
    const auto taken = m_taken.load();
    if (state == State::Stopping && taken == 0) { // nobody has heard it begin
        m_state = State::Free;
        return;
    }
    const auto frames = std::min<std::uint64_t>(samples.size() / 2, m_given - taken);
    const float left = state == State::Stopping ? 0 : m_left.load(), right = state == State::Stopping ? 0 : m_right.load();
    const float stepLeft = (left - m_nowLeft) / static_cast<float>(samples.size() / 2);
    const float stepRight = (right - m_nowRight) / static_cast<float>(samples.size() / 2);
    for (std::uint64_t i = 0; i < frames; ++i) {
        const auto from = 2 * ((taken + i) % RESERVE);
        m_nowLeft += stepLeft;
        m_nowRight += stepRight;
        samples[2 * i] += m_ring[from] * m_nowLeft;
        samples[2 * i + 1] += m_ring[from + 1] * m_nowRight;
    }
    m_nowLeft = left;
    m_nowRight = right;
    m_taken = taken + frames;
    if (state == State::Stopping || (isComplete && taken + frames == m_given))
        m_state = State::Free;
}

Mixer::Mixer(SoundDevice& device)
    : m_device(device)
{
    for (auto& voice : m_voices)
        voice = std::make_shared<Voice>();
}

std::shared_ptr<Voice> Mixer::play(std::unique_ptr<SoundStream> stream, double volume, double pan)
{
    // Whoever still holds a voice that has ended has not noticed the end yet.
    const auto free = std::find_if(m_voices.begin(), m_voices.end(), [](auto& v) { return v->hasEnded() && v.use_count() == 1; });
    if (free == m_voices.end())
        return nullptr;
    if (!m_isPaused && !open())
        return nullptr;
    (*free)->begin(std::move(stream), volume, pan);
    return *free;
}

bool Mixer::open()
{
    if (!m_isRunning)
        m_isRunning = m_device.start([this](std::span<float> samples) { mix(samples); });
    return m_isRunning;
}

bool Mixer::decodeAhead()
{
    bool isPlaying = false;
    for (auto& voice : m_voices)
        if (voice->m_state == Voice::State::Playing) {
            voice->decodeAhead(Voice::RESERVE / 4); // more than is heard until the next call, but too little to delay a picture
            isPlaying = true;
        }
    return isPlaying;
}

void Mixer::rest()
{
    m_device.stop();
    m_isRunning = false;
    for (auto& voice : m_voices) // nobody is left to fade them out
        if (voice->m_state == Voice::State::Stopping)
            voice->m_state = Voice::State::Free;
}

void Mixer::pause()
{
    m_isPaused = true;
    rest();
}

void Mixer::resume()
{
    m_isPaused = false;
    if (decodeAhead())
        open();
}

void Mixer::mix(std::span<float> samples)
{
    std::fill(samples.begin(), samples.end(), 0.f);
    for (auto& voice : m_voices)
        voice->mixInto(samples);
    for (float& sample : samples)
        sample = std::clamp(sample, -1.f, 1.f);
}
