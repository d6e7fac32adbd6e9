#include "core/workers.h"
#include <system_error>

Workers::Workers(Loop& loop, unsigned count)
    : m_loop(loop)
{
    try {
        while (m_threads.size() < count)
            m_threads.emplace_back([this] {
                for (std::unique_lock lock(m_mutex);;) {
                    m_wake.wait(lock, [this] { return m_isEnding || !m_tasks.empty(); });
                    if (m_isEnding)
                        return;
                    auto task = std::move(m_tasks.front());
                    m_tasks.pop_front();
                    lock.unlock();
                    task();
                    task = {}; // frees what the task holds before the thread waits for the next one
                    lock.lock();
                }
            });
    } catch (const std::system_error&) {
        // The system gives no more threads. Those that have started do the work, or the main thread if there are none.
    }
}

Workers::~Workers()
{
    {
        const std::lock_guard lock(m_mutex);
        m_isEnding = true;
    }
    m_wake.notify_all();
    for (auto& thread : m_threads)
        thread.join();
}

void Workers::add(Loop::Task task)
{
    bool isFirst;
    {
        const std::lock_guard lock(m_mutex);
        isFirst = m_tasks.empty();
        m_tasks.push_back(std::move(task));
    }
    if (!m_threads.empty())
        m_wake.notify_one();
    else if (isFirst)
        m_loop.nextFrame(m_lifetime, [this] { doSome(); });
}

void Workers::doSome()
{
    constexpr std::int64_t PartOfFrame = 8; // milliseconds
    const auto end = m_loop.clock().now() + PartOfFrame;
    do {
        const auto task = std::move(m_tasks.front());
        task();
        // Only now, since add() asks for another doSome() when the list is empty, and the task may have called add().
        m_tasks.pop_front();
    } while (!m_tasks.empty() && m_loop.clock().now() < end);
    if (!m_tasks.empty())
        m_loop.nextFrame(m_lifetime, [this] { doSome(); });
}
