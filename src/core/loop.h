#pragma once
#include "core/clock.h"
#include "core/lifetime.h"
#include <functional>
#include <mutex>
#include <optional>
#include <vector>

// Runs everything that happens between two frames, on the main thread: due timers, calls for the next frame, and what other
// threads have posted. A task never runs inside the call that asked for it.
class Loop {
public:
    using Task = std::function<void()>;
    explicit Loop(const Clock& clock)
        : m_clock(clock)
    {
    }

    void after(std::int64_t milliseconds, const Lifetime& owner, Task task);
    void nextFrame(const Lifetime& owner, Task task);

    // May be called from any thread. The platform sets `wake`, which ends the main thread's sleep.
    void post(Task task);
    void setWake(Task wake) { m_wake = std::move(wake); }

    // Runs what was posted, then the timers that are due now. What a timer's task adds waits for the next turn.
    void turn();
    // Returns the milliseconds until the next task is due, or none if only an event from outside can bring work.
    std::optional<std::int64_t> untilNext() const;

    const Clock& clock() const { return m_clock; }

private:
    struct Entry {
        std::int64_t due;
        std::uint64_t order; // equal times run in the order in which they were asked for
        Lifetime::Watch owner;
        Task task;
    };
    const Clock& m_clock;
    std::vector<Entry> m_waiting; // a heap, the next one first
    std::uint64_t m_order = 0;
    std::mutex m_mutex; // guards m_posted
    std::vector<Task> m_posted;
    Task m_wake;
};

// A timer that its owner holds. It stops when it is destroyed, started again or stopped; its own task may do all that, too.
class Timer {
public:
    explicit Timer(Loop& loop)
        : m_loop(loop)
    {
    }
    void once(std::int64_t milliseconds, Loop::Task task);
    void every(std::int64_t milliseconds, Loop::Task task); // the first time after `milliseconds`
    void stop() { m_run.reset(); }
    bool isRunning() const { return m_run.has_value(); }

private:
    void repeat(std::int64_t milliseconds, std::shared_ptr<const Loop::Task> task);

    Loop& m_loop;
    std::optional<Lifetime> m_run;
};
