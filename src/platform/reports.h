#pragma once
#include "core/loop.h"
#include <memory>

// Calls the callbacks between frames. Any thread may report. If the owner of the callbacks has dropped them meanwhile,
// nothing is called.
template <class Callbacks, class Call> void report(Loop& loop, std::weak_ptr<Callbacks> callbacks, Call call)
{
    loop.post([callbacks = std::move(callbacks), call = std::move(call)]() mutable {
        if (const auto alive = callbacks.lock()) // only on the main thread, where the callbacks must be destroyed, too
            call(*alive);
    });
}
