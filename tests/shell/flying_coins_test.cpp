#include "display/images.h"
#include "shell/flying_coins.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("shell: nine coins fly from the middle of a win to the balance, and leave nothing behind")
{
    Screen screen(960, 640);
    AssetStore store(1);
    store.add("anim_coin", DecodedPicture{{10, 10, std::vector<std::uint8_t>(400, 255)}, {}});
    auto& win = screen.stage.add<Box>(100.f, 40.f, 0u);
    win.setPosition(400, 500);
    auto& balance = screen.stage.add<Box>(200.f, 20.f, 0u);
    auto& layer = screen.stage.add<Node>();
    FlyingCoins coins(store, layer);
    int landed = 0;
    coins.fly(win, balance, [&] { ++landed; });
    REQUIRE(layer.children().size() == 9);
    CHECK(Point{layer.children()[0]->x(), layer.children()[0]->y()} == Point{450, 520});

    screen.stage.advance(0.99);
    CHECK(layer.children().size() == 9);
    const auto& first = *layer.children().back();
    CHECK(first.x() == doctest::Approx(100).epsilon(0.05));
    screen.stage.advance(0.25);
    CHECK(landed == 0);
    screen.stage.advance(0.02);
    CHECK(landed == 1);
    CHECK(layer.children().empty());
    CHECK(!screen.stage.isMoving());
}
