#pragma once
#include "synth.h"
#include <functional>

enum class Kind { mono, stereo, loop };

struct Sound {
    std::string name;
    Kind kind;
    double seconds;
    double level; // dB, as loudness() measures it
    std::function<void(Mix&)> make;
};

std::vector<Sound> allSounds();
