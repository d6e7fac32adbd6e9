#include "controls/button.h"
#include "controls/scroller.h"
#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
struct ScrollerScreen : Screen {
    ScrollerScreen()
        : Screen(960, 640)
    {
        scroller.setSize(400, 300);
        scroller.content().add<Box>(400, 1000, 0x336699);
        scroller.setContentLength(1000);
        scroller.on(SCROLL_START, stage.lifetime(), [this] { events += '<'; });
        scroller.on(SCROLL_END, stage.lifetime(), [this] { events += '>'; });
        frames(1);
    }
    Scroller& scroller = stage.add<Scroller>(Axis::Vertical);
    std::string events;
};
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: contents follow the finger, coast on after a flick and come to rest")
{
    drag({200, 250}, {200, 150}, 5);
    CHECK(scroller.position() == 84); // what a tap may tremble is not scrolled
    CHECK(scroller.content().y() == -84);
    CHECK(events == "<");
    platform->release({200, 150});
    frames(1);
    CHECK(scroller.position() > 95);
    frames(300);
    CHECK(scroller.position() > 300);
    CHECK(scroller.position() < 700);
    CHECK(events == "<>");
    CHECK(!stage.isMoving());
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: a finger that rests before it lets go leaves the contents where they are")
{
    drag({200, 250}, {200, 150}, 5);
    frames(12);
    platform->release({200, 150});
    CHECK(events == "<>");
    CHECK(scroller.position() == 84);
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: a tap stops contents that coast, however short it is")
{
    for (const int duration : {1, 3, 6}) {
        CAPTURE(duration);
        scroller.setPosition(0);
        flick({200, 250}, {200, 150}, 5);
        frames(10);
        platform->press({200, 150});
        const float caught = scroller.position();
        frames(duration);
        platform->release({200, 150});
        frames(60);
        CHECK(scroller.position() == caught);
    }
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: contents that have all but arrived can be tapped")
{
    auto& button = scroller.content().add<Button>();
    button.setSize(400, 1000);
    int taps = 0;
    button.on(TRIGGERED, stage.lifetime(), [&] { ++taps; });
    scroller.setPageLength(200);
    for (const bool looksAtRest : {false, true}) {
        scroller.setPosition(0);
        scroller.glideToPage(2);
        while (scroller.position() < (looksAtRest ? 395 : 300))
            frames(1);
        CHECK(scroller.isScrolling());
        platform->tap({200, 150});
        CHECK(taps == looksAtRest);
        frames(60);
        CHECK(scroller.position() == 400);
    }
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: contents give beyond their ends and return")
{
    drag({200, 50}, {200, 250}, 5);
    CHECK(scroller.position() < -50);
    CHECK(scroller.position() > -100);
    const float pulled = scroller.position();
    platform->release({200, 250});
    frames(12);
    platform->press({200, 100}); // caught on the way back, they do not jump
    CHECK(scroller.position() > pulled);
    const float caught = scroller.position();
    platform->moveTo({200, 101});
    CHECK(std::abs(scroller.position() - caught) < 1);
    platform->release({200, 101});
    frames(60);
    CHECK(scroller.position() == 0);
    CHECK(events == "<>");

    scroller.setPosition(scroller.end());
    drag({200, 250}, {200, 50}, 5);
    scroller.setContentLength(1000); // a list tells its length each time that it moves
    CHECK(scroller.position() > scroller.end() + 50);
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: contents that fit do not move")
{
    scroller.setContentLength(300);
    flick({200, 250}, {200, 50}, 3);
    frames(30);
    CHECK(scroller.position() == 0);
    CHECK(events.empty());
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: with a finger on contents that move, the page around the game does not scroll")
{
    const auto isKept = [this](Point place) {
        const PointerEvent began{1, PointerPhase::Began, place};
        platform->window().dispatch(POINTER, began);
        platform->window().dispatch(POINTER, {1, PointerPhase::Cancelled, place});
        return began.scrolls;
    };
    CHECK(isKept({200, 250}));
    CHECK_FALSE(isKept({500, 250}));
    scroller.setContentLength(300);
    CHECK_FALSE(isKept({200, 250}));
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: with pages, contents come to rest only on one")
{
    scroller.setPageLength(200);
    CHECK(scroller.pageCount() == 5);
    const struct {
        Point to;
        int steps, page;
    } cases[] = {{{200, 220}, 3, 1}, {{200, 200}, 30, 1}, {{200, 120}, 30, 2}, {{200, 400}, 30, 1}};
    for (const auto& c : cases) {
        CAPTURE(c.to.y);
        flick({200, 250}, c.to, c.steps);
        frames(100);
        CHECK(scroller.page() == c.page);
        CHECK(scroller.position() == c.page * 200);
    }
    scroller.glideToPage(99);
    frames(100);
    CHECK(scroller.position() == 700);
    CHECK(scroller.page() == 4);
    scroller.glideToPage(0);
    frames(3);
    platform->tap({200, 250}); // the second of two on an arrow, which hides while the contents glide
    frames(100);
    CHECK(scroller.page() == 0);
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: the wheel moves what lies under the pointer, by a little at each notch or by a page")
{
    auto& window = platform->window();
    window.dispatch(WHEEL, {{200, 200}, -3});
    CHECK(scroller.position() == 90);
    window.dispatch(WHEEL, {{500, 200}, -3});
    CHECK(scroller.position() == 90);
    {
        const auto hold = stage.holdTouches();
        window.dispatch(WHEEL, {{200, 200}, 5});
        CHECK(scroller.position() == 90);
    }
    window.dispatch(WHEEL, {{200, 200}, 5});
    CHECK(scroller.position() == 0);
    for (const float steps : {1, -1}) {
        const WheelEvent event{{200, 200}, steps};
        window.dispatch(WHEEL, event);
        CHECK(event.stopped == (steps < 0)); // at their end, the page around the game scrolls
    }
    const WheelEvent sideways{{200, 200}, 0, 2};
    window.dispatch(WHEEL, sideways);
    CHECK(sideways.stopped); // or a browser would go back to the page before
    scroller.setPosition(0);
    scroller.setPageLength(200);
    window.dispatch(WHEEL, {{200, 200}, -1});
    frames(60);
    CHECK(scroller.position() == 200);
}

TEST_CASE("controls: a swipe to the side moves a row with the fingers, and the usual wheel moves it, too")
{
    Screen screen(400, 300);
    auto& row = screen.stage.add<Scroller>(Axis::Horizontal);
    row.setSize(400, 300);
    row.setContentLength(2000);
    row.setPageLength(200);
    const auto pageAfter = [&](float steps, float sideways) {
        screen.platform->window().dispatch(WHEEL, {{200, 200}, steps, sideways});
        screen.frames(60);
        return row.page();
    };
    CHECK(pageAfter(-1, 0) == 1);
    CHECK(pageAfter(0.1f, -1) == 2); // no finger goes quite straight
    CHECK(pageAfter(0, 0) == 2);
    CHECK(pageAfter(-0.1f, 1) == 1);
    CHECK(pageAfter(1, 0) == 0);
    CHECK(pageAfter(-0.06f, 0) == 0);
    CHECK(pageAfter(0.06f, 0) == 0); // fingers that tremble
    for (const int page : {0, 1}) // and those that move slowly
        CHECK(pageAfter(-0.06f, 0) == page);
    row.glideToPage(0);
    screen.frames(60);
    CHECK(pageAfter(-0.06f, 0) == 0); // what has turned a page counts no longer
}

TEST_CASE_FIXTURE(ScrollerScreen, "controls: a second finger does not disturb the one that drags")
{
    drag({200, 250}, {200, 200}, 5, 1);
    platform->press({100, 100}, 2);
    platform->moveTo({100, 10}, 2);
    platform->release({100, 10}, 2);
    CHECK(scroller.position() == 34);
    platform->moveTo({200, 150}, 1);
    CHECK(scroller.position() == 84);
    platform->release({200, 150}, 1);
}

TEST_CASE("controls: contents lie on whole pixels of the screen")
{
    Screen screen(1920, 1080);
    screen.stage.setStageSize({1138, 640}); // 1.687 pixels of the screen for one of the stage
    auto& scroller = screen.stage.add<Scroller>(Axis::Horizontal);
    scroller.setSize(400, 300);
    scroller.setContentLength(1000);
    for (const float position : {0.3f, 1.f, 77.7f}) {
        scroller.setPosition(position);
        const float pixels = scroller.content().x() * 1920 / 1138;
        CHECK(std::abs(pixels - std::round(pixels)) < 0.01);
        CHECK(std::abs(scroller.content().x() + position) < 0.5f);
    }
}
