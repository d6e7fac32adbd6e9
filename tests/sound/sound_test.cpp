#include "sound/audio_manager.h"
#include "sound/listening_room.h"
#include "testing/logged.h"
#include <cmath>
#include <doctest/doctest.h>
#include <numbers>

namespace {

float loudest(const std::vector<float>& samples, std::size_t channel = 0)
{
    float result = 0;
    for (auto i = channel; i < samples.size(); i += 2)
        result = std::max(result, std::abs(samples[i]));
    return result;
}

}

TEST_CASE("sound: a loop goes on at its seam as if there were none, even when a frame takes long")
{
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    const auto sound = system.createSound(tone(), SoundGroup::MUSIC);
    REQUIRE(sound->length() == doctest::Approx(22000 / 44.1));
    REQUIRE(sound->playLoop());
    auto heard = room.listen(900);
    const auto during = room.hear(44100 / 5); // the app is busy
    heard.insert(heard.end(), during.begin(), during.end());
    const auto after = room.listen(600);
    heard.insert(heard.end(), after.begin(), after.end());

    float worst = 0;
    for (std::size_t frame = 100; frame < heard.size() / 2; ++frame) {
        const auto wave = static_cast<float>(std::sin(2 * std::numbers::pi * static_cast<double>(frame % 100) / 100));
        worst = std::max({worst, std::abs(heard[2 * frame] - wave / 2), std::abs(heard[2 * frame + 1] - wave / 4)});
    }
    CHECK(worst < 0.03f);
}

TEST_CASE("sound: files of other rates are heard as they were recorded, piece by piece")
{
    // A tone of 500 Hz, 0.2 s long, that reaches 0.5.
    for (const auto* name : {"tone-22050.mp3", "tone-48000.mp3"}) {
        CAPTURE(name);
        const auto sound = Sound::fromMp3(load(name));
        REQUIRE(sound);
        CHECK(sound->milliseconds() == doctest::Approx(200).epsilon(0.001));
        SoundStream stream(sound, 0, 0, 1);
        std::vector<float> heard(2 * 17640); // twice
        for (std::size_t at = 0, frames = 3; at < heard.size(); frames = frames * 2 % 1000 + 1) {
            const auto piece = std::span(heard).subspan(at, std::min(2 * frames, heard.size() - at));
            CHECK(stream.read(piece) == std::ssize(piece) / 2);
            at += piece.size();
        }
        float worst = 0;
        for (std::size_t frame = 0; frame < heard.size() / 2; ++frame) {
            const auto wave = static_cast<float>(std::sin(2 * std::numbers::pi * 500 * static_cast<double>(frame) / 44100));
            worst = std::max({worst, std::abs(heard[2 * frame] - wave / 2), std::abs(heard[2 * frame + 1] - wave / 2)});
        }
        CHECK(worst < 0.03f);
    }
}

TEST_CASE("sound: a loop that was stopped goes on where it was left")
{
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    const auto sound = system.createSound(tone(), SoundGroup::MUSIC);
    sound->playLoop();
    room.listen(700); // once round and a bit
    const auto left = sound->position();
    CHECK(left == doctest::Approx(700 - sound->length()));
    sound->stop();
    room.listen(40); // now its voice is free again, and plays the next loop
    sound->playLoop();
    room.listen(100);
    CHECK(sound->position() == doctest::Approx(left + 100));
}

TEST_CASE("sound: volumes multiply and pans add up from the whole to the group to the sound")
{
    struct Case {
        double whole, group, own, groupPan, ownPan;
        bool muted;
        double left, right;
    };
    for (const auto& c : {
             Case{1, 1, 1, 0, 0, false, 0.5, 0.25},
             Case{1, 0.5, 0.8, 0, 0, false, 0.2, 0.1},
             Case{0.5, 1, 1.5, 0, 0, false, 0.25, 0.125},
             Case{1, 1, 1, 0.8, 0.5, false, 0, 0.25},
             Case{1, 1, 1, -0.5, 0, false, 0.5, 0.125},
             Case{1, 1, 1, 0, 0, true, 0, 0},
         }) {
        ListeningRoom room;
        SoundSystem system(room, room.loop);
        const auto sound = system.createSound(tone(), SoundGroup::FX);
        sound->playLoop();
        system.setVolume(c.whole);
        system.group(SoundGroup::FX).setVolume(c.group);
        system.group(SoundGroup::FX).setPan(c.groupPan);
        system.group(SoundGroup::FX).setMuted(c.muted);
        sound->setVolume(c.own);
        sound->setPan(c.ownPan);
        room.listen(40); // the change itself is smooth
        const auto heard = room.listen(40);
        CHECK(loudest(heard) == doctest::Approx(c.left).epsilon(0.04));
        CHECK(loudest(heard, 1) == doctest::Approx(c.right).epsilon(0.04));
    }
}

TEST_CASE("sound: nothing that is played can hang: silence, half a file, no MP3 at all")
{
    CHECK(!Sound::fromMp3("<html>Not found</html>"));
    CHECK(!Sound::fromMp3({}));
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    auto half = load("tone.mp3");
    half.resize(half.size() / 2);
    for (const auto& bytes : {load("silence.mp3"), half, load("tone.mp3").substr(0, 900)})
        if (const auto sound = Sound::fromMp3(bytes)) {
            const auto controller = system.createSound(sound, SoundGroup::FX);
            CHECK(controller->playLoop());
            room.listen(400);
            CHECK(controller->isPlaying());
            CHECK(controller->play());
            room.listen(400);
            CHECK(!controller->isPlaying());
        }
}

TEST_CASE("sound: names are played, replaced and missed; a silent app gives the device back")
{
    ListeningRoom room;
    AudioManager audio(room, room.loop);
    {
        const ExpectedLog missing("Cannot play sound 'Click', it is not loaded.");
        CHECK(!audio.play("Click"));
    }
    audio.addSound("Click", tone(), SoundGroup::FX);
    const auto first = audio.play("Click");
    CHECK(first->isPlaying());
    audio.addSound("Click", tone(), SoundGroup::FX);
    CHECK(!first->isPlaying());
    CHECK(audio.play("Click")->isPlaying());
    audio.setVolume(SoundGroup::FX, 0);
    room.listen(40);
    CHECK(loudest(room.listen(40)) == 0);
    room.listen(600);
    CHECK(room.isOpen);
    CHECK(room.loop.untilNext() > 1000); // nothing ticks
    audio.setVolume(SoundGroup::FX, 100);
    const auto again = audio.play("Click", SoundStream::ENDLESS);
    audio.addSound("Click", tone(), SoundGroup::FX); // a loop goes on with it
    CHECK(loudest(room.listen(40)) > 0.4f);
    room.clock.time += 61'000;
    room.loop.turn();
    CHECK(room.isOpen);
    again->stop();
    room.listen(200);
    room.clock.time += 61'000;
    room.loop.turn();
    CHECK(!room.isOpen);
}

TEST_CASE("sound: music stands still in the background, and a device that did not open is tried again")
{
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    const auto music = system.createSound(tone(), SoundGroup::MUSIC);
    room.isBroken = true;
    {
        const ExpectedLog silent("no sound card");
        CHECK(!music->playLoop());
    }
    room.isBroken = false;
    CHECK(music->playLoop());
    room.listen(200);
    system.setRunning(false);
    CHECK(!room.isOpen);
    const auto click = system.createSound(tone(), SoundGroup::FX);
    click->play();
    room.clock.time += 60'000;
    room.loop.turn();
    CHECK(!room.isOpen);
    CHECK(!room.loop.untilNext()); // it sleeps
    CHECK(music->position() == doctest::Approx(200));
    system.setRunning(true);
    CHECK(room.isOpen);
    room.listen(100);
    CHECK(music->position() == doctest::Approx(300));
    CHECK(click->position() == doctest::Approx(100));
}

TEST_CASE("sound: whoever comes back hears the music that began meanwhile, but no effect that he has missed")
{
    ListeningRoom room;
    AudioManager audio(room, room.loop);
    audio.addSound("Flip", tone(), SoundGroup::FX);
    audio.addSound("Loop", tone(), SoundGroup::MUSIC);
    audio.setRunning(false);
    const auto flip = audio.play("Flip"), loop = audio.play("Loop", SoundStream::ENDLESS);
    audio.setRunning(true);
    room.listen(40);
    CHECK_FALSE(flip->isPlaying());
    CHECK(loop->isPlaying());
    CHECK(audio.play("Flip")->isPlaying());
}

TEST_CASE("sound: who taps a page for the first time hears the tap and the music, but no effect that was due before")
{
    ListeningRoom room; // whose device takes nothing before that
    SoundSystem system(room, room.loop);
    const auto wait = [&](int milliseconds) {
        for (int passed = 0; passed < milliseconds; passed += 16) {
            room.clock.time += 16;
            room.loop.turn();
        }
    };
    const auto old = system.createSound(tone(), SoundGroup::FX), ended = system.createSound(tone(), SoundGroup::MUSIC);
    old->play();
    ended->playLoop();
    wait(1000);
    ended->stop();
    CHECK_FALSE(old->isPlaying());
    wait(200);
    CHECK(room.loop.untilNext() > 1000); // nothing ticks
    CHECK(loudest(room.hear(882)) == 0);

    const auto music = system.createSound(tone(), SoundGroup::MUSIC), tap = system.createSound(tone(), SoundGroup::FX);
    music->playLoop();
    wait(1000);
    tap->play();
    wait(200); // the device starts
    room.listen(40);
    CHECK(music->isPlaying());
    CHECK(tap->isPlaying());
    CHECK(tap->position() == doctest::Approx(40));
}

TEST_CASE("sound: of thirty-three sounds one is not heard")
{
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    std::vector<std::shared_ptr<SoundController>> sounds;
    for (int i = 0; i < 32; ++i) {
        sounds.push_back(system.createSound(tone(), SoundGroup::FX));
        CHECK(sounds.back()->play());
    }
    const ExpectedLog tooMany("> 32 sounds");
    const auto last = system.createSound(tone(), SoundGroup::FX);
    CHECK(!last->play());
    room.listen(600);
    CHECK(last->play());
}
