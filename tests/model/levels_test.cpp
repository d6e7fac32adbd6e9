#include "model/levels.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <limits>
#include <optional>

TEST_CASE("model: a level with the part done of the way to the next one, whatever the server says")
{
    struct Case {
        std::vector<std::int64_t> thresholds;
        std::int64_t experience;
        double level;
        std::string warning;
    };
    for (const auto& c :
        std::vector<Case>{{{0, 100, 250}, 175, 7.5, ""}, {{100, 250}, 100, 7, ""}, {{100, 250}, 300, 7.999, "must be wrong"},
            {{100, 250}, 50, 7, "must be wrong"}, {{250, 250}, 250, 7, ""}, {{100}, 100, 7, "there are 1"},
            {{std::numeric_limits<std::int64_t>::min(), std::numeric_limits<std::int64_t>::max()}, 0, 7.5, ""}}) {
        std::optional<ExpectedLog> expected;
        if (!c.warning.empty())
            expected.emplace(c.warning);
        CHECK(levelOf(GamePlayerData{.gameLevel = 7, .gameExperience = c.experience, .gameLevelThresholds = c.thresholds})
            == doctest::Approx(c.level));
    }
}
