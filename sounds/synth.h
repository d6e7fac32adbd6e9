#pragma once
#include <cmath>
#include <numbers>
#include <string>
#include <string_view>
#include <vector>

// Waves, instruments and the mixer: what the recipes are cooked with.

using Wave = std::vector<double>; // one channel, 44,100 values a second

constexpr int RATE = 44100;
constexpr double TAU = 2 * std::numbers::pi;
constexpr double BEAT = 0.6;
constexpr double EIGHTH = BEAT / 2;
constexpr double SIXTEENTH = BEAT / 4;
constexpr double BAR = 4 * BEAT;

inline int frames(double seconds)
{
    return static_cast<int>(std::lround(seconds * RATE));
}

double pitch(std::string_view note); // "A4" is 440 Hz; "Bb3" is B flat
void fade(Wave& wave, double in, double out); // short ramps at both ends keep a wave from clicking
void highPass(Wave& wave, double cutoff);

// Air, cards and felt: noise through a band that glides from one frequency to another.
struct Noise {
    double seconds, from, to;
    double width = 1; // of the band: small whistles, large rushes
    double swell = 0.1; // share of the time until it is loudest
    unsigned seed = 1;
};
Wave noise(const Noise& n);
Wave thump(double frequency, double seconds); // a knuckle on felt: a low sine that sinks as it dies

// A frequency and the time until the next note give the wave of one note.
using Instrument = Wave (*)(double frequency, double step);
Wave vibes(double, double), feltPiano(double, double), glass(double, double), bass(double, double), mutedString(double, double),
    wood(double, double), chip(double, double), coin(double, double), bell(double, double), square(double, double),
    triangle(double, double);

struct SoundPlace {
    double gain = 1;
    double pan = 0; // -1 left, 1 right
    double room = 0.2; // how much of it the room answers; mono sounds are dry
    double strum = 0.01; // seconds between the notes of a chord: no hand falls quite at once
};

class Mix {
public:
    Wave left, right, room;

    explicit Mix(double seconds)
        : left(frames(seconds))
        , right(left)
        , room(left)
    {
    }

    void add(double at, const Wave& wave, const SoundPlace& place = {});
    // Plays a line of notes one step apart: "." rests, "F4+A4" sounds together, "|" only helps the eye.
    // Swing moves every second note from the half to two thirds of the pair. Returns the time after the line.
    double play(
        Instrument instrument, double at, double step, const std::string& line, const SoundPlace& place = {}, bool swing = false);
    // A small wooden room: eight delay lines that feed each other and lose treble on every pass.
    void addRoom();
};
