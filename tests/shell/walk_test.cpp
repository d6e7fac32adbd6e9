#include "shell/walk.h"
#include "testing/logged.h"
#include "testing/practice_world.h"
#include <cstdlib>
#include <iostream>
#include <sstream>

namespace {
// WALK="7 5000" goes 5000 steps from seed 7, and tells of each.
void walk(Walk::At at)
{
    unsigned seed = 1;
    int steps = 80;
    const char* wanted = std::getenv("WALK");
    if (wanted)
        std::istringstream(wanted) >> seed >> steps;
    Walk walk(seed, at);
    std::size_t told = 0;
    for (int step = 1; step <= steps; ++step) {
        CAPTURE(seed);
        CAPTURE(step);
        walk.step();
        if (step % 10 == 0)
            walk.rest();
        if (wanted)
            std::cout << step << ": " << walk.story().substr(std::exchange(told, walk.story().size())) << std::flush;
    }
}
}

TEST_CASE("shell: whatever happens, the player comes back to his account and balance by himself or by one tap")
{
    const BothManners manners;
    walk(Walk::At::Phone);
}

TEST_CASE("shell: whatever happens in a page, the player comes back")
{
    walk(Walk::At::Page);
}

TEST_CASE("shell: the same seed leads the walk the same way")
{
    const auto storyOf = [](unsigned seed) {
        Walk walk(seed);
        for (int step = 0; step < 20; ++step)
            walk.step();
        walk.rest();
        return walk.story();
    };
    CHECK(storyOf(3) == storyOf(3));
}
