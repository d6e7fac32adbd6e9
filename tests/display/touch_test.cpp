#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <string>

namespace {
// Writes down what a node hears: the phases of all its touches, by finger.
void record(Node& node, char name, std::string& heard)
{
    node.on(TOUCH, node.lifetime(), [name, &heard](const TouchEvent& event) {
        heard += name;
        for (const auto& touch : event.touches)
            heard += std::to_string(touch.id) + "hbmse"[int(touch.phase)];
        heard += ' ';
    });
}

struct TouchScreen : Screen {
    Node& holder = stage.add<Node>();
    Box& left = holder.add<Box>(40, 40, 0xFF0000);
    Box& right = holder.add<Box>(40, 40, 0x00FF00);
    std::string heard;

    TouchScreen()
    {
        right.setX(40);
        record(holder, 'H', heard);
        record(left, 'L', heard);
        record(right, 'R', heard);
    }
    std::string hear() { return std::exchange(heard, {}); }
};
}

TEST_CASE("display: a touch belongs to the node where it began, wherever it ends")
{
    TouchScreen screen;
    auto& thumb = *screen.platform;
    thumb.press({10, 10}, 1);
    CHECK(screen.hear() == "L1b H1b ");
    thumb.moveTo({50, 10}, 1);
    CHECK(screen.hear() == "L1m H1m ");
    thumb.press({50, 20}, 2);
    CHECK(screen.hear() == "R2b H1s2b ");
    thumb.release({90, 60}, 1);
    CHECK(screen.hear() == "L1e H1e2s ");
    thumb.release({50, 20}, 2);
    CHECK(screen.hear() == "R2e H2e ");
}

TEST_CASE("display: a hover ends with an event that has no touch over the node")
{
    TouchScreen screen;
    screen.platform->moveTo({10, 10});
    CHECK(screen.hear() == "L0h H0h ");
    screen.platform->moveTo({50, 10});
    CHECK(screen.hear() == "L R0h H0h ");
    screen.platform->moveTo({50, 60});
    CHECK(screen.hear() == "R H ");
}

TEST_CASE("display: who is hit")
{
    Screen screen;
    auto& stage = screen.stage;
    auto& below = stage.add<Box>(96, 64, 0);
    auto& holder = stage.add<Node>();
    auto& above = holder.add<Box>(40, 40, 0);
    CHECK(stage.hit({10, 10}) == &above);
    CHECK(stage.hit({50, 10}) == &below);
    CHECK(stage.hit({-1, 10}) == nullptr);

    above.setAlpha(0);
    CHECK(stage.hit({10, 10}) == &above);
    above.setVisible(false);
    CHECK(stage.hit({10, 10}) == &below);
    above.setVisible(true);
    holder.setTouchable(false);
    CHECK(stage.hit({10, 10}) == &below);
    holder.setTouchable(true);
    above.setScale(0, 1); // a card edge-on
    CHECK(stage.hit({10, 10}) == &below);
    above.setScale(1);
    holder.setClip(Rectangle{20, 0, 10, 10});
    CHECK(stage.hit({10, 10}) == &below);
    CHECK(stage.hit({25, 5}) == &above);
    holder.setClip({});
    holder.setRotation(3.1415927f / 2);
    CHECK(stage.hit({10, 10}) == &below);
    holder.setX(40);
    CHECK(stage.hit({10, 10}) == &above);
}

TEST_CASE("display: a node may leave while it is touched, and what held it follows the touch to its end")
{
    TouchScreen screen;
    screen.left.on(TOUCH, screen.left.lifetime(), [&](const TouchEvent&) { screen.left.remove(); });
    screen.platform->press({10, 10}, 1);
    screen.frames(1);
    screen.platform->release({12, 10}, 1);
    CHECK(screen.hear() == "L1b H1b H1e ");
}

TEST_CASE("display: while touches are held off nobody is touched, and those that had begun are cancelled")
{
    TouchScreen screen;
    auto hold = screen.stage.holdTouches();
    screen.platform->tap({10, 10});
    CHECK(screen.hear().empty());
    hold.reset();
    screen.platform->press({10, 10}, 1);
    CHECK(screen.hear() == "L1b H1b ");
    hold = screen.stage.holdTouches();
    auto second = screen.stage.holdTouches();
    screen.frames(1);
    CHECK(screen.hear() == "L H ");
    hold.reset();
    screen.platform->release({10, 10}, 1);
    screen.platform->press({10, 10}, 1);
    CHECK(screen.hear().empty());
    second.reset();
    screen.platform->release({10, 10}, 1);
    screen.platform->press({10, 10}, 1);
    CHECK(screen.hear() == "L1b H1b ");
    screen.stage.setRunning(false); // another app comes to the front
    CHECK(screen.hear() == "L H ");
}

TEST_CASE_FIXTURE(TouchScreen, "display: what begins to do something else under two fingers is pressed by neither")
{
    platform->press({10, 10}, 1);
    platform->press({50, 10}, 2);
    stage.ignorePresses(holder);
    hear();
    platform->release({10, 10}, 1);
    platform->release({50, 10}, 2);
    CHECK(hear().empty());
}

TEST_CASE_FIXTURE(TouchScreen, "display: the Back key goes to the topmost visible node that listens, and never ends the app")
{
    const auto listen = [this](Node& node, char name) { node.on(BACK, node.lifetime(), [this, name] { heard += name; }); };
    const auto back = [this] {
        platform->pass(350);
        platform->back();
    };
    back();
    listen(stage, 'S');
    listen(left, 'l');
    listen(holder, 'h');
    back();
    listen(right.add<Box>(1, 1, 0), 'r');
    back();
    right.setVisible(false);
    back();
    left.remove();
    back();
    holder.remove();
    back();
    CHECK(heard == "lrlhS");
    CHECK(!platform->hasEnded());
}

TEST_CASE_FIXTURE(
    TouchScreen, "display: the second half of a double tap does not reach what lay below the thing that the first has closed")
{
    auto& popup = stage.add<Box>(96, 64, 0u);
    popup.on(TOUCH, popup.lifetime(), [&](const TouchEvent& event) {
        if (event.find(TouchPhase::Ended))
            popup.remove();
    });
    platform->tap({10, 10});
    platform->tap({12, 12});
    CHECK(hear().empty());
    platform->tap({79, 10}); // elsewhere
    CHECK(hear() == "R0b H0b R0e H0e ");
    platform->pass(350);
    CHECK(!stage.isMoving());
    platform->tap({12, 12});
    platform->tap({12, 12}); // it is still there
    CHECK(hear() == "R L0b H0b L0e H0e L0b H0b L0e H0e "); // the mouse has left R
}

TEST_CASE_FIXTURE(TouchScreen, "display: the second half of a double tap does not reach what has come where the first was")
{
    const auto tap = [this](Point place) {
        platform->press(place, 1);
        platform->release(place, 1);
        return hear();
    };
    CHECK(tap({39, 10}) == "L1b H1b L1e H1e ");
    CHECK(tap({41, 10}) == "R1b H1b R1e H1e "); // it was there
    left.on(TOUCH, left.lifetime(), [&](const TouchEvent& event) {
        if (event.find(TouchPhase::Ended))
            record(stage.add<Box>(96, 64, 0u), 'P', heard);
    });
    tap({10, 10});
    CHECK(tap({12, 12}).empty());
    platform->pass(350);
    CHECK(tap({12, 12}) == "P1b P1e ");
}
