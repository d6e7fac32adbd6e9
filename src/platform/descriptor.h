#pragma once
#include <unistd.h>
#include <utility>

// An open file or socket, which closes itself.
class Descriptor {
public:
    Descriptor() = default;
    explicit Descriptor(int number)
        : m_number(number)
    {
    }
    Descriptor(Descriptor&& other) noexcept
        : m_number(std::exchange(other.m_number, -1))
    {
    }
    ~Descriptor() { close(); }
    int get() const { return m_number; }
    explicit operator bool() const { return m_number >= 0; }
    bool close() { return m_number < 0 || ::close(std::exchange(m_number, -1)) == 0; } // false: what was written is lost

private:
    int m_number = -1;
};
