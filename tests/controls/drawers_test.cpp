#include "controls/button.h"
#include "controls/drawers.h"
#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
struct DrawersScreen : Screen {
    DrawersScreen()
        : Screen(400, 300)
    {
        auto& content = drawers.setContent(Node::make<Button>());
        content.setSkin(Look::Up, Node::make<Box>(400.f, 300.f, 0x00FF00));
        content.on(TRIGGERED, stage.lifetime(), [this] { heard += 't'; });
        drawers.setDrawer(Side::Left, Node::make<Box>(100.f, 300.f, 0xFF0000));
        drawers.setDrawer(Side::Right, Node::make<Box>(150.f, 300.f, 0x0000FF));
        drawers.on(DRAWER_END, stage.lifetime(), [this](Side side) { heard += side == Side::Left ? 'l' : 'r'; });
        drawers.on(CLOSE, stage.lifetime(), [this] { heard += 'c'; });
        frames(1);
    }
    Drawers& drawers = stage.add<Drawers>();
    std::string heard;
};
}

TEST_CASE_FIXTURE(DrawersScreen, "controls: a drawer slides over the contents, which a tap beside it gives free again")
{
    platform->tap({390, 10});
    CHECK(heard == "t");
    drawers.toggle(Side::Right);
    CHECK(drawers.isOpen(Side::Right));
    frames(5);
    CHECK(heard == "t");
    const float half = drawers.drawer(Side::Right)->x();
    CHECK(half > 250);
    CHECK(half < 400);
    frames(20);
    CHECK(heard == "tr");
    nextPicture();
    CHECK(pixel(251, 10) == 0x0000FF);
    CHECK(pixel(249, 10) == 0x006600);
}

TEST_CASE_FIXTURE(DrawersScreen, "controls: a drawer closes by a tap beside it, and counts as closed from then on")
{
    drawers.toggle(Side::Left);
    frames(20);
    platform->tap({50, 10}); // on the drawer
    CHECK(drawers.isOpen(Side::Left));
    platform->tap({390, 10});
    CHECK(!drawers.isOpen(Side::Left));
    CHECK(heard == "l");
    frames(20);
    CHECK(heard == "llc");
    platform->tap({390, 10});
    CHECK(heard == "llct");
}

TEST_CASE_FIXTURE(DrawersScreen, "controls: a drawer turns round midway, and may be removed when it has closed")
{
    drawers.toggle(Side::Left);
    frames(4);
    const float x = drawers.drawer(Side::Left)->x();
    drawers.toggle(Side::Left);
    frames(1);
    CHECK(drawers.drawer(Side::Left)->x() <= x);
    CHECK(drawers.drawer(Side::Left)->x() > -100);
    drawers.on(CLOSE, stage.lifetime(), [this] { drawers.drawer(Side::Left)->remove(); });
    frames(20);
    CHECK(heard == "lc");
    CHECK(!drawers.drawer(Side::Left));
    drawers.toggle(Side::Left);
    CHECK(!drawers.isAnyOpen());
}

TEST_CASE_FIXTURE(DrawersScreen, "controls: an open drawer that its owner removes gives the contents free")
{
    drawers.toggle(Side::Left);
    frames(20);
    drawers.drawer(Side::Left)->remove();
    frames(1);
    CHECK(!drawers.isAnyOpen());
    frames(20); // until he has seen it
    platform->tap({390, 10});
    CHECK(heard == "lt");
    drawers.setDrawer(Side::Left, Node::make<Box>(100.f, 300.f, 0xFF0000));
    frames(1);
    CHECK(!drawers.isOpen(Side::Left));
    CHECK(drawers.drawer(Side::Left)->x() == -100);
}
