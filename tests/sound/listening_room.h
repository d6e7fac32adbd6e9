#pragma once
#include "sound/sound_system.h"
#include "testing/test_clock.h"
#include <fstream>

// Hears what the device would play, while the app runs frame by frame.
struct ListeningRoom final : SoundDevice {
    TestClock clock;
    Loop loop{clock};
    Source source;
    bool isOpen = false, isBroken = false;

    bool start(Source from) override
    {
        source = std::move(from);
        return isOpen = !isBroken;
    }
    void stop() override { isOpen = false; }

    std::vector<float> hear(int frames)
    {
        std::vector<float> samples(2 * static_cast<std::size_t>(frames), 9.f);
        source(samples);
        return samples;
    }
    std::vector<float> listen(int milliseconds)
    {
        std::vector<float> all;
        for (int passed = 0; passed < milliseconds; passed += 20) {
            clock.time += 20;
            loop.turn();
            const auto heard = hear(882);
            all.insert(all.end(), heard.begin(), heard.end());
        }
        return all;
    }
};

inline Bytes load(const std::string& name)
{
    std::ifstream file("tests/sound/data/" + name, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// 22,000 frames: 220 whole waves, half as loud on the right as on the left, where they reach 0.5.
inline SoundPtr tone()
{
    return Sound::fromMp3(load("tone.mp3"));
}
