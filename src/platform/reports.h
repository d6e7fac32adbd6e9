#pragma once
#include "core/loop.h"
#include <memory>

// Tells whoever asked, between frames and from any thread. The one who asked owns the callbacks: when he has dropped
// them, reports that are still under way reach nobody.
template <class Callbacks, class Call> void report(Loop& loop, std::weak_ptr<Callbacks> callbacks, Call call)
{
    loop.post([callbacks = std::move(callbacks), call = std::move(call)]() mutable {
        if (const auto alive = callbacks.lock()) // here, on the main thread: the last to hold them must end there
            call(*alive);
    });
}
