#pragma once
#include "core/clock.h"
#include "core/log.h"

// Logs how long many calls of a function take.
namespace SpeedTest {
inline int iterations = 1000;

template <class Callback> void test(const Clock& clock, Callback callback, std::string_view description)
{
    const Logger log("SpeedTest");
    log.debug("START: {description}", {{"description", description}});
    const auto start = clock.now();
    for (int i = 0; i < iterations; ++i)
        callback();
    log.debug("{iterations} iterations took {time} ms", {{"iterations", iterations}, {"time", clock.now() - start}});
}
}
