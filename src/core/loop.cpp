#include "core/loop.h"
#include "core/uncaught.h"
#include <algorithm>

namespace {
// The standard heap functions keep the greatest element in front, so the task that is due last must count as the smallest.
constexpr auto LATER = [](const auto& a, const auto& b) { return a.due != b.due ? a.due > b.due : a.order > b.order; };
}

void Loop::after(std::int64_t milliseconds, const Lifetime& owner, Task task)
{
    m_waiting.push_back({m_clock.now() + std::max<std::int64_t>(milliseconds, 0), m_order++, owner.watch(), std::move(task)});
    std::push_heap(m_waiting.begin(), m_waiting.end(), LATER);
}

void Loop::nextFrame(const Lifetime& owner, Task task)
{
    after(0, owner, std::move(task));
}

void Loop::post(Task task)
{
    {
        const std::lock_guard lock(m_mutex);
        m_posted.push_back(std::move(task));
    }
    if (m_wake)
        m_wake();
}

void Loop::turn()
{
    std::vector<Task> posted;
    {
        const std::lock_guard lock(m_mutex);
        posted.swap(m_posted);
    }
    for (auto& task : posted)
        runGuarded(task);

    const auto now = m_clock.now();
    const auto firstNew = m_order;
    std::vector<Entry> tooNew;
    while (!m_waiting.empty() && m_waiting.front().due <= now) {
        std::pop_heap(m_waiting.begin(), m_waiting.end(), LATER);
        Entry entry = std::move(m_waiting.back());
        m_waiting.pop_back();
        if (entry.order >= firstNew)
            tooNew.push_back(std::move(entry));
        else if (!entry.owner.expired())
            runGuarded(entry.task);
    }
    for (auto& entry : tooNew) {
        m_waiting.push_back(std::move(entry));
        std::push_heap(m_waiting.begin(), m_waiting.end(), LATER);
    }
}

std::optional<std::int64_t> Loop::untilNext() const
{
    if (m_waiting.empty())
        return std::nullopt;
    return std::max<std::int64_t>(m_waiting.front().due - m_clock.now(), 0);
}

// A task may start this timer again or destroy it, since the loop keeps the task alive while it runs.
void Timer::once(std::int64_t milliseconds, Loop::Task task)
{
    m_run.emplace();
    m_loop.after(milliseconds, *m_run, [this, task = std::move(task)] {
        m_run.reset();
        task();
    });
}

void Timer::every(std::int64_t milliseconds, Loop::Task task)
{
    m_run.emplace();
    repeat(milliseconds, std::make_shared<const Loop::Task>(std::move(task)));
}

void Timer::repeat(std::int64_t milliseconds, std::shared_ptr<const Loop::Task> task)
{
    m_loop.after(milliseconds, *m_run, [this, milliseconds, task] {
        repeat(milliseconds, task); // before the task, which may stop or destroy this timer
        (*task)();
    });
}
