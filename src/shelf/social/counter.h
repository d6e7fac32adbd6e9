#pragma once
#include <functional>

// Calls back when it has counted to `max`: once, and at once if there is nothing to count.
class Counter final {
public:
    Counter(int max, std::function<void()> callback)
        : m_max(max)
        , m_callback(std::move(callback))
    {
        if (m_max <= 0)
            m_callback();
    }
    void increment()
    {
        if (++m_count == m_max)
            m_callback();
    }
    int count() const { return m_count; }

private:
    int m_count = 0, m_max;
    std::function<void()> m_callback;
};
