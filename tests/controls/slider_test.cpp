#include "controls/scroll_bar.h"
#include "controls/slider.h"
#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("controls: a slider follows the finger in whole steps, and its thumb overhangs the ends")
{
    Screen screen(400, 300);
    auto thumb = Node::make<Button>();
    thumb->setSkin(Look::Up, Node::make<Box>(40.f, 40.f, 0xFFFFFF));
    auto& handle = *thumb;
    auto& slider = screen.stage.add<Slider>(
        Node::make<Box>(10.f, 10.f, 0xFF0000), Node::make<Box>(10.f, 10.f, 0x550000), std::move(thumb));
    slider.setPosition(100, 100);
    slider.setWidth(200);
    std::vector<int> changes;
    slider.on(CHANGE, screen.stage.lifetime(), [&] { changes.push_back(slider.value()); });
    int settled = 0;
    slider.on(Slider::SETTLED, screen.stage.lifetime(), [&] { ++settled; });
    screen.frames(1);
    CHECK(handle.x() == -20);

    screen.platform->press({85, 120}); // the overhanging half of the thumb: it does not jump
    CHECK(handle.state() == ButtonState::Down);
    CHECK(changes.empty());
    screen.platform->moveTo({105, 120});
    screen.platform->moveTo({186, 200}); // the finger need not stay on the line
    CHECK(handle.state() == ButtonState::Down);
    screen.platform->moveTo({900, 120});
    CHECK(changes == std::vector{10, 51, 100});
    CHECK(settled == 0);
    screen.platform->release({900, 120});
    CHECK(settled == 1);
    CHECK(handle.state() == ButtonState::Up);
    screen.frames(1);
    CHECK(handle.x() == 180);
    screen.platform->tap({150, 120}); // beside the thumb: it comes to the finger
    CHECK(slider.value() == 25);
    screen.platform->tap({150, 120}); // it stays where it was
    CHECK(settled == 2);
    slider.setValue(-5);
    CHECK(changes == std::vector{10, 51, 100, 25, 0});
}

TEST_CASE("controls: a scroll bar shows the place and moves the contents; out of use it lets touches through")
{
    Screen screen(400, 300);
    auto& scroller = screen.stage.add<Scroller>(Axis::Vertical);
    scroller.setSize(200, 300);
    scroller.setContentLength(900);
    auto& bar = screen.stage.add<ScrollBar>(scroller, Node::make<Box>(10.f, 20.f, 0xFFFFFF), BarShows::WhileScrolling);
    const auto& thumb = *bar.children()[0];
    screen.frames(1);
    CHECK(thumb.height() == 100);
    CHECK(bar.x() == 190);
    CHECK(!bar.contains(*screen.stage.hit({195, 50})));

    scroller.glideTo(300);
    screen.frames(60);
    CHECK(thumb.y() == 100);
    CHECK(bar.alpha() == 1);
    screen.platform->press({195, 150});
    screen.platform->moveTo({195, 200});
    CHECK(scroller.position() == 450);
    screen.platform->moveTo({195, 900});
    CHECK(scroller.position() == 600);
    screen.frames(100);
    CHECK(bar.alpha() == 1);
    screen.platform->release({195, 900});
    screen.frames(100);
    CHECK(bar.alpha() == 0);
    CHECK(!screen.stage.isMoving());

    screen.platform->window().dispatch(WHEEL, {{100, 100}, 3});
    screen.frames(20);
    CHECK(bar.alpha() == 1);
    scroller.glideTo(0);
    screen.frames(10);
    screen.platform->press({195, thumb.y() + 50}); // while the contents still move
    screen.frames(100);
    CHECK(bar.alpha() == 1);
}
