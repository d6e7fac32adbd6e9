#include "kit/level_meter.h"
#include "model/levels.h"
#include "testing/game_app.h"
#include "testing/logged.h"

TEST_CASE("kit: a level with the part done of the way to the next one, whatever the server says")
{
    struct Case {
        std::vector<std::int64_t> thresholds;
        std::int64_t experience;
        double level;
        std::string warning;
    };
    for (const auto& c :
        std::vector<Case>{{{0, 100, 250}, 175, 7.5, ""}, {{100, 250}, 100, 7, ""}, {{100, 250}, 300, 7.999, "must be wrong"},
            {{100, 250}, 50, 7, "must be wrong"}, {{250, 250}, 250, 7, ""}, {{100}, 100, 7, "there are 1"}}) {
        std::optional<ExpectedLog> expected;
        if (!c.warning.empty())
            expected.emplace(c.warning);
        CHECK(levelOf(GamePlayerData{.gameLevel = 7, .gameExperience = c.experience, .gameLevelThresholds = c.thresholds})
            == doctest::Approx(c.level));
    }
}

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

    meter.setLevel(5.5);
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
