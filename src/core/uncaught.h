#pragma once
#include <exception>

void reportUncaught(const char* error);

// No exception should come this far. If one does, it is logged and ends only this task, and the next task runs.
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
