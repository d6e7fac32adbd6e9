#pragma once
#include <exception>

void reportUncaught(const char* error);

// An exception that comes this far, though none should, is logged and ends only this task. The next task runs.
template <class Task> void runGuarded(Task&& task)
{
    try {
        task();
    } catch (const std::exception& error) {
        reportUncaught(error.what());
    } catch (...) {
        reportUncaught("(Type is unknown)");
    }
}
