#include "kit/level_meter.h"
#include "testing/game_app.h"

namespace {
struct MeterScreen {
    GameApp game;
    LevelMeter& meter = game.windows.add<LevelMeter>(game.resources, LevelMeter::Of::Player);
    const Node& bar = *meter.children()[1];
    const Label& number = dynamic_cast<Label&>(*meter.children()[3]);
    int sparks() const { return int(meter.children().size()) - 4; }
};
}

TEST_CASE_FIXTURE(MeterScreen, "kit: a level meter rolls up to a new level, with sparks while it rises")
{
    meter.setLevel(4.25);
    CHECK(number.text() == "4");
    CHECK(bar.width() == roundHalfUp(210 * 0.25f));
    CHECK(sparks() == 0);
    CHECK(!game.stage.isMoving());

    meter.setLevel(4.2501); // by less than can be seen of the bar
    REQUIRE(sparks() == 1);
    game.frames(1);
    const auto& sparkle = *meter.children().back();
    CHECK(sparkle.x() + sparkle.width() == doctest::Approx(bar.x() + bar.width() + 17));
    game.frames(65);
    CHECK(sparks() == 0);

    meter.setLevel(4.5);
    meter.setLevel(5.5); // while the first rise still rolls
    CHECK(sparks() == 1);
    game.frames(1);
    meter.setLevel(5.5); // told once more
    CHECK(sparks() == 1);
    game.frames(44);
    CHECK(number.text() == "5");
    CHECK(sparks() == 2);
    game.frames(20);
    CHECK(bar.width() == 105);
    CHECK(sparks() == 0);
    CHECK(!game.stage.isMoving());

    meter.setLevel(5.2);
    CHECK(sparks() == 0);
    meter.setLevel(1234.999999, LevelMeter::Change::Jump);
    CHECK(number.text() == "1,234");
    game.frames(70);
    CHECK(number.text() == "1,234");
}
