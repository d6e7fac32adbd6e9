#include "shell/walk.h"
#include "testing/logged.h"
#include <cstdlib>
#include <sstream>

// WALK="7 5000" goes 5000 steps from seed 7.
TEST_CASE("shell: whatever happens, the player comes back to his account and balance by himself or by one tap")
{
    unsigned seed = 1;
    int steps = 80;
    if (const char* wanted = std::getenv("WALK"))
        std::istringstream(wanted) >> seed >> steps;
    const ExpectedLog warnings("WARN "), silence("Unable to create sound channel"),
        shop("ERROR [MobileProductStore]"); // the one for practice has a wrong price and lacks a product
    Walk walk(seed);
    for (int step = 1; step <= steps; ++step) {
        CAPTURE(seed);
        CAPTURE(step);
        walk.step();
        if (step % 10 == 0)
            walk.rest();
    }
}
