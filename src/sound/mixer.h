#pragma once
#include "platform/sound_device.h"
#include "sound/sound_stream.h"
#include <array>
#include <atomic>
#include <vector>

// One sound on its way to the speaker: the main thread decodes ahead into a ring, and the device's thread reads from it.
// Neither ever waits for the other.
class Voice {
public:
    // The ring holds most of a second, so that the main thread may be busy that long without a gap in the music.
    static constexpr std::uint64_t RESERVE = 32768; // frames

    void setGain(double volume, double pan);
    bool hasEnded() const { return m_state == State::Free; }
    std::int64_t played() const { return static_cast<std::int64_t>(m_taken.load()); } // frames that were heard
    void stop();

private:
    friend class Mixer;
    enum class State { Free, Playing, Stopping };
    void begin(std::unique_ptr<SoundStream> stream, double volume, double pan);
    void decodeAhead(std::uint64_t frames);
    void mixInto(std::span<float> samples);

    std::atomic<State> m_state = State::Free;
    // Frames since the start: those that the main thread has put into the ring, and those that the device has read.
    std::atomic<std::uint64_t> m_given = 0, m_taken = 0;
    std::atomic<bool> m_isComplete = false; // no more frames will be given
    std::atomic<float> m_left = 0, m_right = 0; // gains
    std::vector<float> m_ring;
    std::unique_ptr<SoundStream> m_stream; // used by the main thread alone
    float m_nowLeft = 0, m_nowRight = 0; // used by the device's thread alone, to change the gains smoothly
};

class Mixer {
public:
    explicit Mixer(SoundDevice& device);
    ~Mixer() { m_device.stop(); }
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    // Returns null if the sound card does not open this time, or if all voices are busy. Nobody else gets the voice as long
    // as the caller holds it.
    std::shared_ptr<Voice> play(std::unique_ptr<SoundStream> stream, double volume, double pan);
    // Call this often while anything plays. Returns false when nothing plays.
    bool decodeAhead();
    // Closes the sound device. The next sound opens it again.
    void rest();
    // pause() stops every sound, and resume() lets it go on from there. What is played in between begins with resume().
    void pause();
    void resume();
    bool isPaused() const { return m_isPaused; }

private:
    bool open();
    void mix(std::span<float> samples);

    SoundDevice& m_device;
    bool m_isRunning = false, m_isPaused = false;
    std::array<std::shared_ptr<Voice>, 32> m_voices;
};
