#pragma once
#include "synth.h"
#include <functional>

enum class SoundKind { mono, stereo, loop };

struct Recipe {
    std::string name;
    SoundKind kind;
    double seconds;
    double level; // dB, as loudness() measures it
    std::function<void(Mix&)> make;
};

std::vector<Recipe> allSounds();
