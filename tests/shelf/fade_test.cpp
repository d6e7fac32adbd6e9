#include "shelf/sound/fade.h"
#include "sound/listening_room.h"
#include "sound/sounds.h"
#include <doctest/doctest.h>

TEST_CASE("shelf: fades end exactly at their volume; the one that goes out stops the sound")
{
    ListeningRoom room;
    SoundSystem system(room, room.loop);
    const auto sound = system.createSound(tone(), SoundGroup::FX);
    sound->playLoop();
    room.listen(1000); // long enough for the ticks to become rare
    Fade::to(*sound, 0.5, 400);
    room.listen(220);
    CHECK(sound->volume() == doctest::Approx(0.75));
    room.listen(260);
    CHECK(sound->volume() == 0.5);
    CHECK(sound->mods().empty());
    CHECK(sound->isPlaying());
    Fade::out(*sound, 200);
    room.listen(300);
    CHECK(!sound->isPlaying());

    sound->setVolume(1);
    sound->play();
    Fade::outAtEnd(*sound, 100);
    room.listen(380);
    CHECK(sound->volume() == 1);
    room.listen(80);
    CHECK(sound->volume() < 0.7);
    Fade::removeFrom(*sound);
    CHECK(sound->mods().empty());
}
