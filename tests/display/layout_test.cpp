#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
struct Measured final : Node {
    int times = 0;
    void measure() override { ++times; }
};
}

TEST_CASE("display: what was made and filled before it is shown is measured when it comes onto the stage")
{
    Screen screen;
    auto holder = Node::make<Node>();
    auto& deep = holder->add<Node>().add<Measured>();
    deep.invalidate();
    screen.stage.add(std::move(holder));
    screen.nextPicture();
    CHECK(deep.times == 1);
    deep.invalidate();
    deep.invalidate();
    screen.nextPicture();
    screen.nextPicture();
    CHECK(deep.times == 2);
}
