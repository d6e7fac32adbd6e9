#pragma once
#include <exception>

void reportUncaught(const char* error);

// No exception should come this far. One that does ends the task at hand, not the app: it is logged, and the next task
// runs.
template <class Task> void runGuarded(Task&& task)
{
    try {
        task();
    } catch (const std::exception& error) {
        reportUncaught(error.what());
    } catch (...) {
        reportUncaught("(type is unknown)");
    }
}
