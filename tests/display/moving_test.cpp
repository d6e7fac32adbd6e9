#include "display/flight.h"
#include "display/frame_animation.h"
#include "display/particles.h"
#include "testing/logged.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <pugixml.hpp>

namespace {
std::optional<ParticleEffect> read(const char* xml)
{
    pugi::xml_document document;
    document.load_string(xml);
    return readParticleEffect(document, "stars.xml");
}

std::vector<TexturePtr> plainFrames(std::size_t count)
{
    std::vector<TexturePtr> frames;
    for (std::size_t i = 0; i < count; ++i)
        frames.push_back(makeTexture({1, 1, {255, 255, 255, 255}}));
    return frames;
}
}

TEST_CASE("display: a frame animation shows each frame in turn, holds the last one, and begins anew on the stage")
{
    Screen screen;
    std::string seen;
    auto animation = Node::make<FrameAnimation>(plainFrames(3), 10, FrameAnimation::Play::Once);
    animation->setDuration(0, 0.5);
    Lifetime listener;
    animation->on(FRAME_SHOWN, listener, [&](const FrameShown& frame) { seen += std::to_string(frame.index); });
    animation->on(ANIMATION_END, listener, [&] { seen += 'e'; });
    auto& shown = screen.stage.add(std::move(animation));
    screen.stage.advance(0.4);
    CHECK(seen == "0");
    screen.stage.advance(0.15);
    CHECK(seen == "01");
    screen.stage.advance(9);
    CHECK(seen == "012e");
    CHECK(shown.frame() == 2);
    CHECK(!screen.stage.isMoving());

    seen.clear();
    screen.stage.add(shown.take());
    CHECK(shown.frame() == 0);
    shown.pause();
    shown.play(); // no faster than before
    screen.stage.advance(0.55);
    shown.pause();
    screen.stage.advance(1);
    CHECK(seen == "01");
    shown.play();
    screen.stage.advance(0.06);
    CHECK(seen == "012");
    shown.stop();
    CHECK(shown.frame() == 0);
    screen.stage.advance(0);
    CHECK(!screen.stage.isMoving());
}

TEST_CASE("display: an animation may be removed while it tells of a frame")
{
    Screen screen;
    auto& animation = screen.stage.add<FrameAnimation>(plainFrames(5), 10);
    int frames = 0;
    animation.on(FRAME_SHOWN, animation.lifetime(), [&] {
        if (++frames == 3)
            animation.remove();
    });
    screen.stage.advance(5);
    CHECK(frames == 3);
    CHECK(!screen.stage.isMoving());
}

TEST_CASE("display: a node flies through one point to another, and its scale with it")
{
    Screen screen;
    auto& node = screen.stage.add<Node>();
    node.setPosition(10, 10);
    node.setScale(0.2f);
    bool landed = false;
    fly(screen.stage.motion(), node, {.seconds = 1, .ease = Ease::InOut}, {{50, 100}, -1.5f, 1.5f}, {{90, 20}, 0.2f, 0.2f},
        [&] { landed = true; });
    screen.stage.advance(0.5);
    CHECK(node.x() == doctest::Approx(50));
    CHECK(node.y() == doctest::Approx(100));
    CHECK(node.scaleX() == doctest::Approx(-1.5));
    screen.stage.advance(0.5);
    CHECK(Point{node.x(), node.y()} == Point{90, 20});
    CHECK(node.scaleY() == 0.2f);
    CHECK(landed);
}

TEST_CASE("display: particles come for the effect's duration, also in more than the pool holds, and then the stage rests")
{
    Screen screen;
    const auto effect = read(R"(<particles rate="10000" duration="0.5" life="0.9 1" speed="10" angle="0 360"/>)");
    REQUIRE(effect);
    auto& particles = screen.stage.add<Particles>(*effect, plainFrames(1)[0]);
    CHECK(!screen.stage.isMoving());
    particles.start();
    for (int i = 0; i < 31; ++i)
        screen.stage.advance(1 / 60.0);
    CHECK(particles.count() == doctest::Approx(5000).epsilon(0.01));
    screen.stage.advance(0.2);
    CHECK(particles.count() == doctest::Approx(5000).epsilon(0.01));
    screen.stage.advance(1);
    CHECK(particles.count() == 0);
    CHECK(!screen.stage.isMoving());
}

TEST_CASE("display: a broken or absurd particle file is named and gives no effect")
{
    for (const char* xml : {"", "<other/>", "<particles rate='x'/>", "<particles rate='1e9' life='10'/>",
             "<particles rate='nan'/>", "<particles rate='10' life='0'/>", "<particles rate='10' size='2 1'/>"}) {
        CAPTURE(xml);
        ExpectedLog error("stars.xml");
        CHECK(!read(xml));
    }
}
