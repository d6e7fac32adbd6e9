#pragma once
#include "core/loop.h"
#include <condition_variable>
#include <deque>
#include <thread>

// Does work beside the main thread: decoding, reading, packing. Where there are no threads, as in a page, it does one
// piece between two frames.
class Workers {
public:
    explicit Workers(Loop& loop, unsigned count = std::thread::hardware_concurrency());
    ~Workers(); // waits for what has begun; the rest is never done

    // `work` may touch nothing that the main thread changes. What it returns is handed to `then`, between frames, unless
    // the owner has ended.
    template <class Work, class Then> void run(const Lifetime& owner, Work work, Then then)
    {
        add([this, work = std::move(work), then = owner.bind(std::move(then))]() mutable {
            using Result = decltype(work());
            auto result = std::make_shared<Result>(work());
            m_loop.post([result, then = std::move(then)]() mutable { then(std::move(*result)); });
        });
    }

private:
    void add(Loop::Task task);
    void doOne();

    Loop& m_loop;
    std::mutex m_mutex; // guards the two below
    std::deque<Loop::Task> m_tasks;
    bool m_isEnding = false;
    std::condition_variable m_wake;
    std::vector<std::thread> m_threads;
    Lifetime m_lifetime;
};
