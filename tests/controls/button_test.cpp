#include "controls/button.h"
#include "controls/scroller.h"
#include "display/fonts.h"
#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
struct ButtonScreen : Screen {
    ButtonScreen()
        : Screen(400, 300)
    {
        button.setSkin(Look::Up, Node::make<Box>(100.f, 50.f, 0x800000));
        button.setSkin(Look::Down, Node::make<Box>(1.f, 1.f, 0xFF0000));
        button.setPosition(100, 100);
        button.on(TRIGGERED, stage.lifetime(), [this] { ++triggered; });
        frames(1);
    }
    Fonts fonts{platform->files()};
    Button& button = stage.add<Button>();
    int triggered = 0;
};

Rectangle place(const Node& node)
{
    return {node.x(), node.y(), node.width(), node.height()};
}
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a button triggers when it is released inside, and only then")
{
    const Point inside{150, 125}, outside{250, 125};
    platform->press(inside);
    CHECK(button.state() == ButtonState::Down);
    CHECK(triggered == 0);
    platform->release(inside);
    CHECK(button.state() == ButtonState::Up);
    CHECK(triggered == 1);

    platform->press(inside);
    platform->moveTo(outside);
    CHECK(button.state() == ButtonState::Up);
    platform->moveTo(inside);
    CHECK(button.state() == ButtonState::Down);
    platform->moveTo(outside);
    platform->release(outside);
    CHECK(triggered == 1);

    platform->press(outside);
    platform->moveTo(inside);
    platform->release(inside);
    CHECK(triggered == 1);

    platform->press(inside, 1);
    platform->tap({inside.x + 10, inside.y}); // a second finger is not a second press
    CHECK(triggered == 1);
    platform->release(inside, 1);
    CHECK(triggered == 2);
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a disabled button does nothing, and forgets the finger that was on it")
{
    const Point inside{150, 125};
    platform->press(inside);
    button.setEnabled(false);
    button.setEnabled(true);
    platform->release(inside);
    button.setEnabled(false);
    platform->tap(inside);
    CHECK(button.state() == ButtonState::Disabled);
    CHECK(triggered == 0);
}

TEST_CASE("controls: a kind of button that sounds at each press does so before its owner acts")
{
    static std::string order;
    struct SoundingButton final : Button {
        void build() override
        {
            Button::build();
            on(TRIGGERED, lifetime(), [] { order += "click "; });
        }
    };
    order.clear();
    Screen screen;
    auto& button = screen.stage.add<SoundingButton>();
    button.setSkin(Look::Up, Node::make<Box>(50.f, 50.f, 0u));
    button.on(TRIGGERED, screen.stage.lifetime(), [] { order += "act"; });
    screen.platform->tap({10, 10});
    CHECK(order == "click act");
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a button may be removed inside its own event")
{
    button.on(TRIGGERED, stage.lifetime(), [this] { button.remove(); });
    platform->tap({150, 125});
    platform->tap({150, 125});
    frames(1);
    CHECK(triggered == 1);
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a long press takes the place of the trigger")
{
    int held = 0;
    button.setLongPress(0.5);
    button.on(LONG_PRESS, stage.lifetime(), [&] { ++held; });
    platform->press({150, 125});
    frames(20);
    platform->release({150, 125});
    CHECK(triggered == 1);
    platform->press({150, 125});
    frames(40);
    CHECK(held == 1);
    platform->release({150, 125});
    CHECK(triggered == 1);
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a finger that drags a list does not press the button that it began on")
{
    auto& list = stage.add<Scroller>(Axis::Vertical);
    list.setSize(400, 300);
    list.setContentLength(1000);
    list.content().add(button.take());
    drag({150, 125}, {150, 105}, 2);
    CHECK(button.state() == ButtonState::Up);
    frames(12);
    platform->release({150, 105});
    CHECK(triggered == 0);
    platform->tap({150, 125});
    CHECK(triggered == 1);
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a cover passes its touches to the button below it")
{
    button.setTouchable(false);
    auto& cover = stage.add<Box>(300.f, 300.f, 0u, 0.f);
    cover.on(TOUCH, button.lifetime(), [&](const TouchEvent& event) { button.shareTouch(event, cover); });
    platform->press({10, 10});
    CHECK(button.state() == ButtonState::Down);
    platform->moveTo({350, 10});
    CHECK(button.state() == ButtonState::Up);
    platform->moveTo({290, 290});
    platform->release({290, 290});
    CHECK(triggered == 1);
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: the pressed skin is 1.1 times larger and centred, and follows the button's size")
{
    platform->press({150, 125});
    frames(1);
    CHECK(button.skin(Look::Down)->isVisible());
    CHECK(!button.skin(Look::Up)->isVisible());
    CHECK(place(*button.skin(Look::Down)) == Rectangle{-5, -2, 110, 55});
    CHECK(place(button) == Rectangle{100, 100, 100, 50});
    button.setSize(25, 45);
    frames(1);
    CHECK(place(*button.skin(Look::Down)) == Rectangle{-1, -2, 28, 50});
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: each state shows its own look, or else the next simpler one")
{
    auto& selected = button.setSkin(Look::Selected, Node::make<Box>(1.f, 1.f, 0x00FF00));
    button.setSelected(true);
    platform->press({150, 125});
    CHECK(selected.isVisible());
    button.setEnabled(false);
    CHECK(selected.isVisible());
    auto& disabled = button.setSkin(Look::Disabled, Node::make<Box>(1.f, 1.f, 0x999999));
    CHECK(disabled.isVisible());
    CHECK(!selected.isVisible());
    button.setSelected(false);
    button.setEnabled(true);
    CHECK(button.skin(Look::Up)->isVisible());
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: a button grows with its label, or shrinks the label when its size is given")
{
    const TextFormat format{.size = 30, .colour = 0xFFFFFF};
    auto& label = button.setLabel(Node::make<Label>(fonts, format, "Collect the jackpot"));
    button.setLayout({.left = 5, .right = 5});
    frames(1);
    const float natural = label.width();
    CHECK(natural > 150);
    CHECK(button.width() == natural + 10);
    CHECK(label.scaleX() == 1);
    button.setWidth(110);
    frames(1);
    CHECK(button.width() == 110);
    CHECK(label.scaleX() == doctest::Approx(100 / std::floor(natural)));
    CHECK(label.scaleY() == label.scaleX());
    CHECK(label.x() == doctest::Approx(5).epsilon(0.2));
    auto& capped = stage.add<Button>();
    capped.setMinSize({0, 40});
    capped.setMaxSize({100, 200});
    capped.setLabel(Node::make<Label>(fonts, format, "Collect the jackpot"));
    frames(1);
    CHECK(place(capped) == Rectangle{0, 0, 100, 40});
    label.setText("OK");
    frames(1);
    CHECK(label.scaleX() == 1);
    CHECK(label.x() == roundHalfUp(55 - label.width() / 2));
}

TEST_CASE_FIXTURE(ButtonScreen, "controls: icon and label stand beside or above each other, as the layout asks")
{
    auto& label = button.setLabel(Node::make<Label>(fonts, TextFormat{.size = 10}, "Rules"));
    auto& icon = button.setIcon(Look::Up, Node::make<Box>(20.f, 20.f, 0u));
    button.setSize(120, 60);
    const float infinity = std::numeric_limits<float>::infinity();
    frames(1);
    const float w = label.width(), h = label.height();
    const struct {
        ButtonLayout layout;
        Point icon, label;
    } cases[] = {
        {{.gap = 4}, {(96 - w) / 2, 20}, {(96 - w) / 2 + 24, (60 - h) / 2}},
        {{.left = 10, .gap = 4, .align = Align::Left, .verticalAlign = VerticalAlign::Top}, {10, 0}, {34, 0}},
        {{.top = 10, .bottom = 5, .gap = infinity, .icon = IconPlace::Top}, {50, 10}, {60 - w / 2, 55 - h}},
        {{.right = 10, .align = Align::Right, .icon = IconPlace::Free}, {-7, 3}, {110 - w, (60 - h) / 2}},
    };
    for (const auto& c : cases) {
        CAPTURE(&c - cases);
        icon.setPosition(-7, 3);
        button.setLayout(c.layout);
        frames(1);
        CHECK(std::abs(icon.x() - c.icon.x) <= 0.5f);
        CHECK(std::abs(icon.y() - c.icon.y) <= 0.5f);
        CHECK(std::abs(label.x() - c.label.x) <= 0.5f);
        CHECK(std::abs(label.y() - c.label.y) <= 0.5f);
    }
}
