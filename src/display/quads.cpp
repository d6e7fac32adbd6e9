#include "display/quads.h"
#include <algorithm>

void Quads::clear()
{
    m_size = 0;
    start();
}

void Quads::start()
{
    m_rest = 0;
    m_restEnd = m_size;
    m_size = 0;
    m_shift = 0;
}

void Quads::move(int from, int to, int count)
{
    std::memmove(&m_vertices[std::size_t(to) * 4], &m_vertices[std::size_t(from) * 4], std::size_t(count) * sizeof(Quad));
    std::copy_n(m_brushes.begin() + from, count, m_brushes.begin() + to);
}

void Quads::widen()
{
    constexpr int Least = 256;
    const int rest = m_restEnd - m_rest;
    if (m_restEnd + Least > int(m_brushes.size())) {
        const auto size = std::max(m_brushes.size() * 2, std::size_t(Least) * 4);
        m_brushes.resize(size);
        m_vertices.resize(size * 4);
    }
    const int target = int(m_brushes.size()) - rest;
    if (rest > 0) {
        std::memmove(
            &m_vertices[std::size_t(target) * 4], &m_vertices[std::size_t(m_rest) * 4], std::size_t(rest) * sizeof(Quad));
        std::copy_backward(m_brushes.begin() + m_rest, m_brushes.begin() + m_restEnd, m_brushes.end());
    }
    m_shift += target - m_rest;
    m_rest = target;
    m_restEnd = target + rest;
}
