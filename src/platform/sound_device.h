#pragma once
#include <functional>
#include <span>

// Takes stereo sound: 44,100 pairs of floats a second, left and right in turn.
class SoundDevice {
public:
    static constexpr int RATE = 44100;
    // Fills the whole span. Called on the device's own thread: it must not wait, allocate or log.
    using Source = std::function<void(std::span<float> samples)>;

    virtual ~SoundDevice() = default;
    virtual bool start(Source source) = 0; // false if there is no sound here; the game then goes on without
    virtual void stop() = 0; // returns when the source is no longer running
};
