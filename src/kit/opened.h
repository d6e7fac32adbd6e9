#pragma once
#include "display/node.h"
#include <cassert>

// Refers to something that was opened, such as a popup. It tells whether the popup still exists, and can close the popup at any
// time, even while the popup still waits to be shown. When this object ends, the popup stays.
template <class T> class Opened {
public:
    Opened() = default; // refers to nothing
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
    Lifetime::Watch m_alive;
};
