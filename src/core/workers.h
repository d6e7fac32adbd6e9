#pragma once
#include "core/loop.h"
#include "core/result.h"
#include <condition_variable>
#include <deque>
#include <exception>
#include <thread>

// Does work beside the main thread, such as decoding, reading and packing. A web page has no threads: there the work is done
// between frames, as much as fits, but at least one task each time.
class Workers {
public:
    explicit Workers(Loop& loop, unsigned count = std::thread::hardware_concurrency());
    ~Workers(); // waits for tasks that have begun; the others never run

    // `work` returns a Result and must touch nothing that the main thread changes. `then` gets the result between two frames,
    // unless the owner has ended. An exception in `work` becomes a Failure, since a large file may use up the memory.
    template <class Work, class Then> void run(const Lifetime& owner, Work work, Then then)
    {
        add([this, work = std::move(work), then = owner.bind(std::move(then))]() mutable {
            auto result = std::make_shared<decltype(work())>(guarded(work));
            m_loop.post([result, then = std::move(then)]() mutable { then(std::move(*result)); });
        });
    }

private:
    template <class Work> static auto guarded(Work& work) -> decltype(work())
    {
        try {
            return work();
        } catch (const std::exception& error) {
            return Failure{error.what()};
        } catch (...) {
            return Failure{"unknown"};
        }
    }
    void add(Loop::Task task);
    void doSome();

    Loop& m_loop;
    std::mutex m_mutex; // guards the two below
    std::deque<Loop::Task> m_tasks;
    bool m_isEnding = false;
    std::condition_variable m_wake;
    std::vector<std::thread> m_threads;
    Lifetime m_lifetime;
};
