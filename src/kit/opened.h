#pragma once
#include "display/node.h"
#include <cassert>

// What somebody has opened, and can ask and close at any time, whether it waits, is shown or has closed by itself. To let go of
// this closes nothing.
template <class T> class Opened {
public:
    Opened() = default; // nothing
    explicit Opened(T& node)
        : m_node(&node)
        , m_alive(node.lifetime().watch())
    {
    }
    template <class Derived>
    Opened(const Opened<Derived>& other)
        : m_node(other.m_node)
        , m_alive(other.m_alive)
    {
    }
    explicit operator bool() const { return !m_alive.expired(); }
    T& operator*() const
    {
        assert(*this && "it has been closed");
        return *m_node;
    }
    T* operator->() const { return &**this; }
    void close() const
    {
        if (*this)
            m_node->remove();
    }

private:
    template <class Other> friend class Opened;

    T* m_node = nullptr;
    std::weak_ptr<const char> m_alive;
};
