#include "platform/headless/headless.h"
#include "platform/headless/temporary_folder.h"
#include <algorithm>
#include <cstdlib>
#include <doctest/doctest.h>
#include <thread>

namespace {
struct Still final : Frames {
    int advanced = 0, drawn = 0;
    double longest = 0; // seconds
    bool advance(double seconds) override
    {
        longest = std::max(longest, seconds);
        return ++advanced == 1;
    }
    bool isMoving() const override { return false; }
    void draw() override { ++drawn; }
};
}

TEST_CASE("platform: a post from another thread wakes the sleeping loop, which draws nothing for it")
{
    makeHeadlessPlatform(); // from now on windows open off-screen
    const TemporaryFolder folder;
    for (const auto* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME"}) // not those of whoever runs the test
        setenv(variable, folder.path.c_str(), 1);
    const auto platform = makePlatform({});
    for (const auto* variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME"})
        unsetenv(variable);
    REQUIRE(platform);
    Lifetime owner;
    Still still;
    std::vector<std::thread> others;
    std::thread::id ranOn;
    const std::function<void()> postTwice = [&] {
        others.emplace_back([&] {
            platform->loop().post([&] {
                ranOn = std::this_thread::get_id();
                others.size() < 2 ? postTwice() : platform->exit();
            });
        });
    };
    bool isLate = false;
    platform->loop().after(20, owner, postTwice);
    platform->loop().after(60'000, owner, [&] { isLate = true; });
    platform->run(still);
    for (auto& other : others)
        other.join();
    CHECK(ranOn == std::this_thread::get_id());
    CHECK(!isLate);
    CHECK(still.drawn == 1);
    CHECK(still.advanced < 10);
    CHECK(still.longest == 1.0 / 60); // what begins to move after a rest does not jump
}

TEST_CASE("platform: a lost graphics context comes back between frames, and all is drawn again")
{
    const auto platform = makeHeadlessPlatform();
    Still still;
    platform->setFrames(&still);
    platform->pass(100);
    int restored = 0;
    Lifetime owner;
    platform->window().on(CONTEXT_RESTORED, owner, [&] { ++restored; });
    platform->window().loseContext();
    CHECK(restored == 0);
    platform->pass(100);
    CHECK(restored == 1);
    CHECK(still.drawn == 2);
}

TEST_CASE("platform: sound plays in step with the moved clock")
{
    const auto platform = makeHeadlessPlatform();
    std::size_t samples = 0;
    REQUIRE(platform->sound().start([&](std::span<float> space) { samples += space.size(); }));
    platform->pass(1000);
    platform->pass(7);
    CHECK(samples == 2 * (44100 + 308));
    platform->sound().stop();
    platform->pass(1000);
    CHECK(samples == 2 * (44100 + 308));
}
