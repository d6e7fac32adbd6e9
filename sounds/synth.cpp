#include "synth.h"
#include <algorithm>
#include <array>
#include <complex>
#include <cstdint>
#include <sstream>

double pitch(std::string_view note)
{
    constexpr std::array<int, 7> Steps{9, 11, 0, 2, 4, 5, 7}; // A to G, counted from C
    const int flat = note[1] == 'b' ? 1 : 0;
    const int octave = note.back() - '0';
    return 440 * std::exp2((Steps.at(note[0] - 'A') - flat - 9) / 12.0 + octave - 4);
}

void fade(Wave& wave, double in, double out)
{
    const auto ramp = [](double share) { return 0.5 - 0.5 * std::cos(share * TAU / 2); };
    const int size = static_cast<int>(wave.size());
    for (int i = 0; i < std::min(frames(in), size); ++i)
        wave[i] *= ramp(double(i) / frames(in));
    for (int i = 0; i < std::min(frames(out), size); ++i)
        wave[size - 1 - i] *= ramp(double(i) / frames(out));
}

static void lowPass(Wave& wave, double cutoff)
{
    const double share = 1 - std::exp(-TAU * cutoff / RATE);
    double level = 0;
    for (double& x : wave)
        x = level += share * (x - level);
}

void highPass(Wave& wave, double cutoff)
{
    Wave low = wave;
    lowPass(low, cutoff);
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] -= low[i];
}

// A struck body rings in several modes at once, each a sine that dies away.
struct Mode {
    double ratio; // to the note's frequency
    double gain;
    double decay; // seconds until it has fallen by 60 dB
};

static Wave ring(double frequency, const std::vector<Mode>& modes, double attack)
{
    double longest = 0;
    for (const Mode& mode : modes)
        longest = std::max(longest, mode.decay);
    Wave wave(frames(longest));
    for (const Mode& mode : modes) {
        if (frequency * mode.ratio > 16000)
            continue;
        const std::complex<double> turn
            = std::polar(std::pow(0.001, 1 / (mode.decay * RATE)), TAU * frequency * mode.ratio / RATE);
        std::complex<double> z = mode.gain;
        for (int i = 0; i < frames(mode.decay); ++i, z *= turn)
            wave[i] += z.imag();
    }
    fade(wave, attack, 0.01);
    return wave;
}

// Frequency modulation: one sine bends another; odd ratios sound like metal and glass.
static Wave modulated(double frequency, double ratio, double depth, double decay)
{
    Wave wave(frames(decay));
    for (size_t i = 0; i < wave.size(); ++i) {
        const double t = double(i) / RATE;
        const double level = std::pow(0.001, t / decay);
        wave[i] = level * std::sin(TAU * frequency * t + depth * level * std::sin(TAU * frequency * ratio * t));
    }
    fade(wave, 0.001, 0.01);
    return wave;
}

// A plucked string: the triangle into which a finger pulls it runs round a delay line and loses its treble.
static Wave plucked(double frequency, double seconds, double brightness)
{
    const double period = RATE / frequency - (1 - brightness); // the filter itself delays a little
    const int length = static_cast<int>(period);
    const double part = period - length;
    const double loss = std::pow(0.001, 1 / (frequency * seconds));
    Wave wave(frames(seconds));
    for (int i = 0; i < length + 2 && i < static_cast<int>(wave.size()); ++i) {
        const double x = std::fmod(i / period, 1.0);
        wave[i] = x < 0.2 ? x / 0.2 : x < 0.8 ? 1 - (x - 0.2) / 0.3 : (x - 1) / 0.2;
    }
    const auto delayed = [&](int i) { return (1 - part) * wave[i - length] + part * wave[i - length - 1]; };
    for (int i = length + 2; i < static_cast<int>(wave.size()); ++i)
        wave[i] = loss * (brightness * delayed(i) + (1 - brightness) * delayed(i - 1));
    fade(wave, 0.003, 0.01);
    return wave;
}

Wave noise(const Noise& n)
{
    Wave wave(frames(n.seconds));
    std::uint32_t random = n.seed * 2654435761u;
    double low = 0, band = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        random = random * 1664525u + 1013904223u;
        const double white = random / 2147483648.0 - 1;
        const double share = double(i) / wave.size();
        const double f = 2 * std::sin(TAU / 2 * n.from * std::pow(n.to / n.from, share) / RATE);
        low += f * band;
        band += f * (white - low - n.width * band);
        wave[i] = band * (share < n.swell ? share / n.swell : std::pow((1 - share) / (1 - n.swell), 2));
    }
    for (int i = 0; i < 2; ++i)
        lowPass(wave, 1.5 * std::max(n.from, n.to)); // no hiss above the band
    fade(wave, 0.0005, 0.002);
    return wave;
}

Wave thump(double frequency, double seconds)
{
    Wave wave(frames(seconds));
    double phase = 0;
    for (size_t i = 0; i < wave.size(); ++i) {
        const double share = double(i) / wave.size();
        phase += TAU * frequency * (1 + std::exp(-12 * share)) / RATE;
        wave[i] = std::sin(phase) * (1 - share) * (1 - share);
    }
    fade(wave, 0.0015, 0.002);
    return wave;
}

// The old machine: waves made of odd harmonics only, cut off at the reach of a small loudspeaker.
static Wave beep(double frequency, double seconds, bool square)
{
    Wave wave(frames(seconds));
    for (int k = 1; k * frequency < 7000; k += 2) {
        const double gain = square ? 1.0 / k : (k % 4 == 1 ? 1.0 : -1.0) / (k * k);
        for (size_t i = 0; i < wave.size(); ++i)
            wave[i] += gain * std::sin(TAU * k * frequency * double(i) / RATE);
    }
    fade(wave, 0.002, 0.012);
    return wave;
}

Wave vibes(double f, double)
{
    const double longer = std::sqrt(440 / f); // low bars ring longer
    Wave wave = ring(f, {{1, 1, 2.6 * longer}, {4, 0.2, 0.8 * longer}, {9.9, 0.05, 0.15}}, 0.002);
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] *= 1 - 0.12 * (1 - std::cos(TAU * 5 * double(i) / RATE));
    return wave;
}

Wave feltPiano(double f, double)
{
    const double longest = 2.8 * std::sqrt(260 / f);
    std::vector<Mode> modes;
    for (int k = 1; k <= 7; ++k) // two strings a hair apart, slightly stiff
        for (const double detune : {0.9997, 1.0003})
            modes.push_back({k * detune * (1 + 0.0003 * k * k), 0.5 / std::pow(k, 1.9), longest / (0.6 + 0.4 * k)});
    Wave wave = ring(f, modes, 0.006);
    const Wave hammer = noise({.seconds = 0.05, .from = 450, .to = 200, .swell = 0.1});
    for (size_t i = 0; i < std::min(wave.size(), hammer.size()); ++i)
        wave[i] += 2.5 * hammer[i];
    return wave;
}

Wave glass(double f, double)
{
    return ring(f, {{1, 1, 1.1}, {2.76, 0.22, 0.5}, {5.4, 0.08, 0.2}}, 0.001);
}
Wave bass(double f, double)
{
    return plucked(f, 1.8, 0.6);
}
Wave mutedString(double f, double)
{
    return plucked(f, 0.35, 0.55);
}
Wave wood(double f, double)
{
    return ring(f, {{1, 1, 0.25}, {2.7, 0.4, 0.12}}, 0.001);
}
Wave chip(double f, double)
{
    return ring(f, {{1, 1, 0.05}, {2.7, 0.4, 0.025}}, 0.0005);
}
Wave coin(double f, double)
{
    return ring(f, {{1, 1, 0.28}, {1.51, 0.5, 0.2}, {2.63, 0.3, 0.12}}, 0.001);
}
Wave bell(double f, double)
{
    return modulated(f, 3.5, 1.2, 1.4);
}
Wave square(double f, double step)
{
    return beep(f, step * 0.85, true);
}
Wave triangle(double f, double step)
{
    return beep(f, step * 0.95, false);
}

// ---- The mixer ----

void Mix::add(double at, const Wave& wave, const SoundPlace& place)
{
    const double angle = (place.pan + 1) * TAU / 8;
    const int start = frames(at);
    const int count = std::min<int>(wave.size(), static_cast<int>(left.size()) - start);
    for (int i = 0; i < count; ++i) {
        const double x = wave[i] * place.gain;
        left[start + i] += x * std::cos(angle);
        right[start + i] += x * std::sin(angle);
        room[start + i] += x * place.room;
    }
}

double Mix::play(Instrument instrument, double at, double step, const std::string& line, const SoundPlace& place, bool swing)
{
    std::istringstream tokens(line);
    int index = 0;
    for (std::string token; tokens >> token;) {
        if (token == "|")
            continue;
        const double late = swing && index % 2 == 1 ? step / 3 : 0;
        std::istringstream chord(token == "." ? "" : token);
        double strum = late;
        for (std::string note; std::getline(chord, note, '+'); strum += place.strum)
            add(at + index * step + strum, instrument(pitch(note), step), place);
        ++index;
    }
    return at + index * step;
}

void Mix::addRoom()
{
    constexpr std::array<int, 8> Lengths{887, 1049, 1237, 1429, 1609, 1823, 2017, 2239};
    constexpr double Seconds = 1.1;
    std::array<Wave, 8> lines;
    for (size_t k = 0; k < 8; ++k)
        lines[k].assign(Lengths[k], 0);
    std::array<double, 8> out{}, dull{};
    for (size_t i = 0; i < room.size(); ++i) {
        double sum = 0;
        for (size_t k = 0; k < 8; ++k) {
            out[k] = lines[k][i % Lengths[k]];
            dull[k] += 0.55 * (out[k] - dull[k]);
            sum += dull[k];
        }
        for (size_t k = 0; k < 8; ++k) {
            const double loss = std::pow(0.001, Lengths[k] / (Seconds * RATE));
            lines[k][i % Lengths[k]] = room[i] + loss * (dull[k] - sum / 4);
            (k % 2 ? right : left)[i] += (k % 4 < 2 ? 0.35 : -0.35) * out[k];
        }
    }
}
