#include "recipes.h"
#include <array>

// One key and one tempo for everything: D minor pentatonic (D F G A C) at 100 beats a minute. Wins lean to its bright
// twin, F major. A third of a beat is 0.2 s, the time between two cards of a deal.

namespace {

// One card turns: a flick of air, the snap of the card, its edge on the felt.
void flip(Mix& mix, double at, double tune, double gain, unsigned seed)
{
    const Noise flick{.seconds = 0.035, .from = 1500 * tune, .to = 3800 * tune, .swell = 0.25, .seed = seed};
    const Noise snap{.seconds = 0.022, .from = 4200 * tune, .to = 2400 * tune, .swell = 0.03, .seed = seed + 50};
    mix.add(at, noise(flick), {.gain = gain});
    mix.add(at + 0.028, noise(snap), {.gain = 1.3 * gain});
    mix.add(at + 0.036, thump(150 * tune, 0.05), {.gain = 0.3 * gain});
}

// Cards brushed over the felt from left to right, at the pace at which the hand turns them.
void sweep(Mix& mix, unsigned cards, double tune, const char* note = "")
{
    mix.play(feltPiano, 0, 1, note, {.gain = 0.12});
    for (unsigned i = 0; i < cards; ++i) {
        const double at = 0.17 * i, pan = 0.25 * i - 0.5, bend = tune * (1 - 0.03 * i);
        const Noise brush{.seconds = 0.13, .from = 2600 * bend, .to = 1100 * bend, .swell = 0.2, .seed = 20 + i};
        mix.add(at, noise(brush), {.pan = pan, .room = 0.05});
        mix.add(at + 0.07, thump(120 * tune, 0.06), {.gain = 0.25, .pan = pan, .room = 0.05});
    }
}

// Five cards glide over the table, one just behind the other.
void slide(Mix& mix, double from, double to, double swell)
{
    for (unsigned i = 0; i < 5; ++i) {
        const Noise glide{.seconds = 0.5, .from = from * (1 + 0.06 * i), .to = to, .swell = swell, .seed = i + 1};
        mix.add(0.05 * i, noise(glide), {.pan = 0.2 * i - 0.4, .room = 0.05});
    }
}

// A breath of air that carries a quick run of notes.
void breeze(Mix& mix, const Noise& air, Instrument instrument, const char* run)
{
    mix.add(0, noise(air), {.gain = 0.5});
    mix.play(instrument, 0, SIXTEENTH / 2, run, {.gain = 0.35, .room = 0.35});
}

// A finger on the table: a thump under a short tone.
void press(Mix& mix, double frequency, Instrument instrument, const char* notes)
{
    mix.add(0, thump(frequency, 0.06), {.gain = 0.5});
    mix.play(instrument, 0, 0.06, notes, {.gain = 0.6});
}

// The house band, in sixteenths: vibraphone, felt piano, string bass.
void band(Mix& mix, const char* melody, const char* chords = "", const char* roots = "")
{
    mix.play(vibes, 0, SIXTEENTH, melody, {.pan = 0.15});
    mix.play(feltPiano, 0, SIXTEENTH, chords, {.gain = 0.45, .pan = -0.25});
    mix.play(bass, 0, SIXTEENTH, roots, {.gain = 0.9, .room = 0.05});
}

// A quick run of glass above the last chord.
void stars(Mix& mix, double at, const char* notes, double gain = 0.12)
{
    mix.play(glass, at, SIXTEENTH / 2, notes, {.gain = gain, .pan = -0.4, .room = 0.5});
}

// The phrases of the fifteen wins. The classic theme beeps the same ones.
struct Phrase {
    double seconds;
    const char* melody;
    const char* chords = "";
    const char* roots = "";
};

constexpr std::array<Phrase, 15> WINS{{
    {0.50, "A4 C5"},
    {0.58, "A4 D5"},
    {0.68, "C5 F5"},
    {0.79, "A4 C5 F5"},
    {0.92, "C5 D5 F5", ". . F4+A4"},
    {1.07, "A4 C5 D5 F5", ". . . F4+A4"},
    {1.24, "C5 D5 F5 A5", "F4 . . A4+C5"},
    {1.44, "F5 D5 F5 A5", "D4+F4 . . F4+A4+C5"},
    {1.68, "C5 F5 A5 . C6", "F4+A4 . . . F4+A4+C5", "F3 . . . F3"},
    {1.95, "A4 C5 F5 A5 . C6", "D4+F4 . . . . F4+A4+C5", "D3 . . . . F3"},
    {2.26, "C5 D5 F5 A5 G5 A5 C6", "D4+F4 . . . G4+Bb4 . F4+A4+C5", "D3 . . . C3 . F2"},
    {2.60, "F5 A5 C6 . A5 C6 D6 . C6", "D4+F4+A4 . . . F4+Bb4+D5 . . . F4+A4+C5", "D3 . . . Bb2 . C3 . F2"},
    {3.00, "C5 F5 A5 C6 . A5 C6 D6 . F6", "D4+F4+A4 . . . F4+Bb4+D5 . . G4+Bb4 . F4+A4+C5+D5", "D3 . . . Bb2 . . C3 . F2"},
    {3.45, "F5 A5 C6 D6 . C6 A5 C6 . D6 C6 D6 F6", "D4+F4+A4 . . . Bb3+D4+F4 . . . F4+G4+Bb4 . . . F4+A4+C5+D5",
        "D3 . . D3 Bb2 . . Bb2 C3 . . C3 F2"},
    {4.00, "C5 F5 A5 C6 . A5 C6 D6 . C6 D6 F6 . D6 F6 . A6",
        "F4+A4 . . . Bb3+D4+F4 . . . F4+G4+Bb4 . . . G4+Bb4+D5 . . . F4+A4+C5+D5+G5",
        "F3 . . F3 Bb2 . . Bb2 C3 . . C3 C3 . C3 . F2"},
}};

void win(Mix& mix, int number)
{
    const Phrase& phrase = WINS.at(number - 1);
    band(mix, phrase.melody, phrase.chords, phrase.roots);
    if (number >= 10)
        mix.play(glass, 0, SIXTEENTH, phrase.melody, {.gain = 0.02 * (number - 8), .pan = 0.5});
    if (number >= 13) {
        const double end = phrase.seconds - 1.35;
        stars(mix, end, "F6 A6 C7 D7 F7");
        mix.play(coin, end + 0.3, SIXTEENTH / 2, "C7 D7 F7 G7 A7", {.gain = 0.07, .pan = 0.4});
    }
}

void classicWin(Mix& mix, int number)
{
    const Phrase& phrase = WINS.at(number - 1);
    const std::string melody = phrase.melody;
    const double last = pitch(melody.substr(melody.size() - 2)), step = SIXTEENTH / 2;
    mix.play(triangle, 0, SIXTEENTH, phrase.roots, {.gain = 0.9});
    double at = mix.play(square, 0, SIXTEENTH, melody);
    for (int i = 1; at + step < phrase.seconds; at += step, ++i) // no note can ring here, so the last one trills
        mix.add(at, square(i % 2 ? last / 2 : last, step), {.gain = 1 - 0.8 * at / phrase.seconds});
}

// ---- Music: loops of eight bars ----

// The chords of both lounge loops, one a bar: Dm9 Gm9 C9sus Fmaj9 Bbmaj7 Gm9 Am7 Am11; two bass notes for each.
constexpr const char* CHORDS = "F3+A3+C4+E4 F3+A3+Bb3+D4 F3+G3+Bb3+D4 E3+G3+A3+C4 "
                               "D3+F3+A3+C4 F3+A3+Bb3+D4 E3+G3+A3+C4 E3+G3+C4+D4";
constexpr const char* ROOTS = "D2 A2 G2 D2 C2 G2 F2 C3 Bb2 F2 G2 D2 A2 E2 A2 C2";

void loungeTrio(Mix& mix)
{
    mix.play(feltPiano, 0, BAR, CHORDS, {.gain = 0.22, .pan = -0.25});
    mix.play(feltPiano, BEAT * 5 / 3, BAR, CHORDS, {.gain = 0.13, .pan = -0.25}); // again, just before the three
    mix.play(bass, 0, 2 * BEAT, ROOTS, {.gain = 0.8, .room = 0.05});
    mix.play(vibes, 0, EIGHTH,
        ". . . A4 C5 . D5 . | . . . . . . . . | . . . D5 C5 . A4 G4 | A4 . . . . . . . | "
        ". . . F4 A4 . C5 . | D5 . . C5 . A4 . . | G4 . . . A4 . C5 . | . . . . . . . .",
        {.gain = 0.42, .pan = 0.3, .room = 0.3}, true);
    for (unsigned beat = 0; beat < 32; ++beat) { // brushes stir on every beat and tap on two and four
        const Noise stir{.seconds = 0.5, .from = 2500, .to = 3800, .width = 1.4, .swell = 0.4, .seed = beat + 3};
        const Noise touch{.seconds = 0.09, .from = 3200, .to = 2200, .swell = 0.03, .seed = beat};
        mix.add(beat * BEAT, noise(stir), {.gain = 0.15, .pan = 0.3});
        if (beat % 2)
            mix.add(beat * BEAT, noise(touch), {.gain = 0.45, .pan = 0.3});
    }
}

void quietLobby(Mix& mix)
{
    for (const double at : {0.0, 2 * BEAT}) // broken chords
        mix.play(feltPiano, at, BAR, CHORDS, {.gain = 0.25, .pan = -0.25, .room = 0.3, .strum = EIGHTH});
    mix.play(bass, 0, 2 * BEAT, ROOTS, {.gain = 0.5, .room = 0.1});
    mix.play(vibes, 0, BEAT, ". . . . | D5 . . . | . . A4 . | . . . . | C5 . . . | . . D5 . | . . . . | . . . .",
        {.gain = 0.25, .pan = 0.3, .room = 0.4});
}

// Double or nothing: a heartbeat on D, muted strings that climb every two bars, a clock, a far tremolo.
void underscore(Mix& mix)
{
    constexpr std::array<const char*, 4> Climb{
        "D3 A3 D4 A3 C4 A3 D4 A3", "D3 A3 D4 A3 F4 A3 D4 A3", "D3 C4 F4 C4 G4 C4 F4 C4", "D3 D4 G4 D4 A4 D4 G4 D4"};
    for (int bar = 0; bar < 8; ++bar) {
        const double at = bar * BAR, tension = 0.75 + 0.25 * bar / 7;
        mix.play(mutedString, at, EIGHTH, Climb[bar / 2], {.gain = 0.8 * tension, .pan = -0.25});
        for (unsigned beat = 0; beat < 4; ++beat) {
            const Noise tick{.seconds = 0.02, .from = 5200, .to = 4200, .width = 0.3, .swell = 0.02, .seed = beat + 9};
            mix.add(at + beat * BEAT, thump(72, 0.28), {.gain = beat % 2 ? 0.45 : 0.8, .room = 0.05});
            mix.add(at + beat * BEAT + EIGHTH, noise(tick), {.gain = 0.25 * tension, .pan = 0.35});
        }
        if (bar % 2)
            mix.play(vibes, at + 2 * BEAT, SIXTEENTH, bar < 4 ? "A4 D5 A4 D5 A4 D5 A4 D5" : "C5 F5 C5 F5 D5 G5 D5 A5",
                {.gain = 0.08 * tension, .pan = 0.4, .room = 0.4});
    }
}

void classicUnderscore(Mix& mix)
{
    mix.play(square, 0, EIGHTH,
        "D4 A4 D5 A4 D4 A4 D5 A4 | F4 C5 F5 C5 F4 C5 F5 C5 | G4 D5 G5 D5 G4 D5 G5 D5 | A4 C5 A5 C5 A4 C5 G5 C5",
        {.gain = 0.25, .room = 0});
    mix.play(triangle, 0, BEAT, "D3 . D3 . | F3 . F3 . | G3 . G3 . | A3 . A3 .", {.gain = 0.8, .room = 0});
}

}

std::vector<Recipe> allSounds()
{
    using enum SoundKind;
    std::vector<Recipe> list{
        // Buttons, lobby and screens
        {"shared/Generic/Click", mono, 0.05, -36, [](Mix& m) { m.play(chip, 0, 1, "D6"); }},
        {"shared/Generic/OptionsSlide", mono, 0.2, -33,
            [](Mix& m) {
                m.add(0, noise({.seconds = 0.16, .from = 900, .to = 2600, .swell = 0.4}));
                m.play(chip, 0.13, 1, "D6", {.gain = 0.5});
            }},
        {"shared/Generic/BuyCoins", stereo, 1.1, -21,
            [](Mix& m) {
                band(m, "F5 A5 C6");
                m.play(coin, 0.05, SIXTEENTH / 2, "C7 F7 D7 A7 F7", {.gain = 0.3, .pan = -0.2});
            }},
        {"shared/Lobby/CoinCollect", stereo, 1.4, -23,
            [](Mix& m) {
                m.play(vibes, 0, SIXTEENTH, "C5 D5 F5 A5 C6 D6 F6", {.gain = 0.5});
                m.play(coin, 0, SIXTEENTH / 2, "C6 F6 D6 G6 F6 A6 G6 C7 A6 D7 C7 F7 G7", {.gain = 0.3, .pan = -0.2});
            }},
        {"shared/Lobby/IconSnap", mono, 0.14, -33, [](Mix& m) { flip(m, 0, 0.8, 1, 31); }},
        {"shared/Transitions/LobbyTransition", stereo, 1.6, -26,
            [](Mix& m) { breeze(m, {.seconds = 0.7, .from = 400, .to = 1800, .swell = 0.4}, vibes, "F4 A4 C5 D5 G5"); }},
        {"shared/Transitions/MenuTransition", stereo, 0.7, -29,
            [](Mix& m) { breeze(m, {.seconds = 0.35, .from = 500, .to = 1600, .swell = 0.35}, feltPiano, "D4 A4"); }},
        // The player's hand on the table
        {"kvb/Gameplay/Deal", mono, 0.3, -27, [](Mix& m) { press(m, 110, mutedString, "D4+D5"); }},
        {"notclassic/Gameplay/Draw", mono, 0.3, -27, [](Mix& m) { press(m, 120, mutedString, "A4"); }},
        {"kvb/Gameplay/Hold", mono, 0.25, -28, [](Mix& m) { press(m, 150, wood, "A4"); }},
        {"notclassic/Gameplay/CancelHold", mono, 0.2, -31, [](Mix& m) { press(m, 130, wood, "G4"); }},
        {"kvb/DoubleUp/DoubleUpCardSelect", mono, 0.35, -27, [](Mix& m) { press(m, 150, mutedString, "D4 A4"); }},
        {"kvb/Gameplay/ChangeBet", mono, 0.14, -31, [](Mix& m) { m.play(chip, 0, 0.045, "A6 C7"); }},
        {"kvb/Gameplay/ChangeSpeed", mono, 0.2, -31, [](Mix& m) { m.play(chip, 0, 0.05, "A5 C6 D6"); }},
        // Cards
        {"kvb/Gameplay/CardBack", stereo, 1.0, -31, [](Mix& m) { sweep(m, 5, 1); }},
        {"kvb/themed/Gameplay/CardBack", stereo, 1.0, -31, [](Mix& m) { sweep(m, 5, 1.25); }},
        {"kvb/DoubleUp/DoubleUpCardBack", stereo, 1.0, -29, [](Mix& m) { sweep(m, 4, 0.85, "D3"); }},
        {"kvb/themed/DoubleUp/DoubleUpCardBack", stereo, 1.0, -29, [](Mix& m) { sweep(m, 4, 1.1, "A3"); }},
        {"shared/Gameplay/CardsSlideUp", stereo, 0.75, -32, [](Mix& m) { slide(m, 700, 2400, 0.5); }},
        {"shared/Gameplay/CardsSlideDown", stereo, 0.75, -33, [](Mix& m) { slide(m, 2200, 700, 0.2); }},
        // Results
        {"kvb/Gameplay/PlayAgain", stereo, 0.9, -27, [](Mix& m) { m.play(feltPiano, 0, 0.2, "A3+A4 D4+D5"); }},
        {"kvb/Gameplay/PlayAgainTurbo", mono, 0.35, -29, [](Mix& m) { m.play(mutedString, 0, 1, "A3+D4+A4+D5"); }},
        {"kvb/Gameplay/WinOnDeal", stereo, 0.9, -24,
            [](Mix& m) {
                m.play(vibes, 0, SIXTEENTH / 2, "D5 A5", {.pan = 0.1});
                stars(m, SIXTEENTH, "D6");
            }},
        {"kvb/Gameplay/WinRollup", stereo, 1.4, -25,
            [](Mix& m) {
                m.play(vibes, 0, SIXTEENTH / 2, "F4 A4 C5 F4 A4 C5 D5 A4 C5 D5 F5 C5 D5 F5", {.gain = 0.6});
                m.play(coin, 0, SIXTEENTH / 2, "C7 C7 C7 C7 C7 C7 D7 D7 D7 D7 F7 F7 F7 F7", {.gain = 0.12, .pan = 0.3});
            }},
        {"shared/Gameplay/WinIntro", stereo, 0.8, -27,
            [](Mix& m) { breeze(m, {.seconds = 0.5, .from = 600, .to = 3600, .swell = 0.8}, glass, "F5 A5 C6 D6 F6 A6"); }},
        {"shared/Gameplay/WinEnd", stereo, 0.9, -31,
            [](Mix& m) { breeze(m, {.seconds = 0.7, .from = 2800, .to = 500, .swell = 0.15}, glass, "A5 F5 D5 C5"); }},
        // Double or nothing
        {"kvb/DoubleUp/DoubleUpWin1", stereo, 1.3, -20, [](Mix& m) { band(m, "D5 F5 A5", "D4 . F4+A4"); }},
        {"kvb/DoubleUp/DoubleUpWin2", stereo, 1.7, -19,
            [](Mix& m) { band(m, "D5 F5 A5 F5 A5 C6", "D4+F4 . . . . F4+A4+C5", "D3 . . . . F3"); }},
        {"kvb/DoubleUp/DoubleUpWin3", stereo, 2.2, -18,
            [](Mix& m) {
                band(m, "D5 F5 A5 F5 A5 C6 A5 C6 D6", "D4+F4 . . F4+A4 . . F4+Bb4 . F4+A4+D5", "D3 . . F3 . . Bb2 . D3");
                stars(m, 8 * SIXTEENTH, "D6 F6 A6");
            }},
        {"kvb/DoubleUp/DoubleUpBigWin", stereo, 3.0, -16.5,
            [](Mix& m) {
                band(m, "D5 F5 A5 F5 A5 C6 A5 C6 D6 C6 D6 F6", "D4+F4 . . F4+A4 . . F4+Bb4 . . G4+Bb4 . F4+A4+C5+D5",
                    "D3 . . F3 . . Bb2 . . C3 . F2");
                stars(m, 12 * SIXTEENTH, "F6 A6 C7 D7 F7");
            }},
        {"kvb/DoubleUp/DoubleUpLose", stereo, 1.4, -24,
            [](Mix& m) {
                m.play(feltPiano, 0, 0.2, "A4 F4 D4");
                m.add(0.4, thump(73, 0.3), {.gain = 0.6});
            }},
        // Levels and rewards
        {"kvb/Generic/GameLevelUp", stereo, 2.2, -19,
            [](Mix& m) {
                band(m, "F4 C5 F5 A5 . C6", "F3+C4 . . . . A3+F4+C5");
                m.play(bell, 5 * SIXTEENTH, SIXTEENTH, "F5 C6", {.gain = 0.12, .pan = 0.3, .room = 0.4});
            }},
        {"kvb/Generic/PlayerLevelUp", stereo, 3.0, -17,
            [](Mix& m) {
                band(m, "F4 A4 C5 F5 . C5 F5 A5 . C6 . F6", "F3+C4 . . . Bb3+D4+F4 . . . G3+Bb3+F4 . . A3+F4+C5+D5",
                    "F2 . . . Bb2 . . . C3 . . F2");
                m.play(bell, 11 * SIXTEENTH, SIXTEENTH, "F5 A5 C6", {.gain = 0.12, .pan = 0.3, .room = 0.4});
            }},
        {"kvb/Generic/NewSkinUnlocked", stereo, 2.4, -19,
            [](Mix& m) {
                stars(m, 0, "D5 F5 G5 A5 C6 D6 F6 G6", 0.3);
                band(m, ". . . . D5+A5 . F5+C6", ". . . . D4+F4 . F3+C4+A4");
            }},
        // Music
        {"kvb/Transitions/GameLoaderLoop", loop, 8 * BAR, -25, loungeTrio},
        {"kvb/Lobby/LobbyBackgroundLoop", loop, 8 * BAR, -28, quietLobby},
        {"kvb/DoubleUp/Underscore", loop, 8 * BAR, -27, underscore},
        // The classic theme: an old machine that can only beep
        {"classic/DoubleUp/Underscore", loop, 4 * BAR, -30, classicUnderscore},
        {"classic/Gameplay/Deal", mono, 0.13, -28, [](Mix& m) { m.play(square, 0, 0.06, "D5 A5"); }},
        {"classic/Gameplay/Draw", mono, 0.13, -28, [](Mix& m) { m.play(square, 0, 0.06, "A5 D6"); }},
        {"classic/Gameplay/Hold", mono, 0.08, -29, [](Mix& m) { m.play(square, 0, 0.08, "A5"); }},
        {"classic/Gameplay/CancelHold", mono, 0.08, -31, [](Mix& m) { m.play(square, 0, 0.08, "D5"); }},
        {"classic/Gameplay/ChangeBet", mono, 0.06, -30, [](Mix& m) { m.play(square, 0, 0.06, "C6"); }},
        {"classic/Gameplay/ChangeSpeed", mono, 0.13, -30, [](Mix& m) { m.play(square, 0, 0.04, "D5 G5 C6"); }},
        {"classic/Gameplay/PlayAgainTurbo", mono, 0.26, -28, [](Mix& m) { m.play(triangle, 0, 0.12, "A4 D4"); }},
    };
    const auto add = [&](const char* name, int n, SoundKind kind, double seconds, double level, auto make) {
        list.push_back({name + std::to_string(n), kind, seconds, level, make});
    };
    for (int n = 1; n <= 5; ++n) {
        const double tune = 0.92 + 0.04 * n;
        add("shared/Gameplay/Card180Flip", n, mono, 0.12, -31, [=](Mix& m) { flip(m, 0, tune, 1, n); });
        add("shared/Gameplay/Card360Flip", n, mono, 0.2, -30, [=](Mix& m) {
            flip(m, 0, 0.9 * tune, 0.7, n + 10);
            flip(m, 0.085, 1.05 * tune, 1, n + 20);
        });
    }
    for (int n = 1; n <= 15; ++n) {
        add("kvb/Gameplay/Win", n, stereo, WINS[n - 1].seconds, -22.5 + 0.5 * n, [=](Mix& m) { win(m, n); });
        add("classic/Gameplay/Win", n, mono, WINS[n - 1].seconds, -26.5 + 0.4 * n, [=](Mix& m) { classicWin(m, n); });
    }
    return list;
}
