#include "controls/screen_navigator.h"
#include "controls/tab_bar.h"
#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
std::unique_ptr<Button> tab()
{
    auto button = Node::make<Button>();
    button->setSkin(Look::Up, Node::make<Box>(80.f, 40.f, 0x444444));
    button->setSkin(Look::Selected, Node::make<Box>(80.f, 40.f, 0xAAAAAA));
    return button;
}
}

TEST_CASE("controls: one tab is selected from the start, and only another one is a change")
{
    Screen screen(400, 300);
    auto& tabs = screen.stage.add<TabBar>(5.f);
    int changes = 0;
    tabs.on(CHANGE, screen.stage.lifetime(), [&] { ++changes; });
    for (int i = 0; i < 3; ++i)
        tabs.addTab(tab());
    screen.frames(1);
    CHECK(tabs.selected() == 0);
    CHECK(tabs.tab(0).isSelected());
    CHECK(tabs.width() == 250);
    screen.platform->tap({10, 10});
    CHECK(changes == 0);
    screen.platform->tap({95, 10});
    screen.platform->tap({95, 10});
    CHECK(changes == 1);
    CHECK(tabs.selected() == 1);
    CHECK(!tabs.tab(0).isSelected());
}

TEST_CASE("controls: tabs that overlap share a given width in whole pixels")
{
    Screen screen(400, 300);
    auto& tabs = screen.stage.add<TabBar>(-1.f);
    for (int i = 0; i < 2; ++i)
        tabs.addTab(tab());
    tabs.setWidth(132);
    screen.frames(1);
    CHECK(tabs.width() == 132);
    CHECK(tabs.tab(0).width() == 67);
    CHECK(tabs.tab(1).x() == 66);
    CHECK(tabs.tab(1).width() == 66);
}

TEST_CASE("controls: a screen is made when it is shown, slides in from its tab's side, and is discarded when replaced")
{
    Screen screen(400, 300);
    auto& navigator = screen.stage.add<ScreenNavigator>();
    navigator.setSize(200, 100);
    std::string made;
    for (const char id : {'a', 'b', 'c'})
        navigator.addScreen([&made, id] {
            made += id;
            return Node::make<Box>(1.f, 1.f, 0xFF0000);
        });
    navigator.show(1);
    CHECK(navigator.screen()->x() == 0);
    CHECK(navigator.screen()->width() == 200);
    const auto first = navigator.screen()->lifetime().watch();
    const struct {
        int index;
        bool fromRight;
    } cases[] = {{2, true}, {0, false}, {1, true}};
    for (const auto& c : cases) {
        navigator.show(c.index);
        screen.frames(2);
        CHECK((navigator.screen()->x() > 0) == c.fromRight);
        CHECK(navigator.children().size() == 2);
        screen.frames(20);
        CHECK(navigator.screen()->x() == 0);
        CHECK(navigator.children().size() == 1);
    }
    CHECK(first.expired());
    CHECK(made == "bcab");
    navigator.show(0);
    navigator.show(2); // faster than it slides
    screen.frames(20);
    CHECK(navigator.shown() == 2);
    CHECK(navigator.children().size() == 1);
}
