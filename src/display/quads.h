#pragma once
#include "core/geometry.h"
#include <algorithm>
#include <cstdint>
#include <cstring>
#include <vector>

class Page;

struct Vertex {
    static constexpr int PIXEL_PARTS = 8;
    Point at; // pixels of what is drawn on
    // Each of these is written as one number, while GL reads it as bytes or short integers.
    std::uint32_t place; // on the page, in parts of a pixel: x in the lower half, y in the upper
    std::uint32_t rgba; // alpha multiplied in; without alpha, the colour is light that is added
    std::uint32_t page; // its number, to tell the pages of one draw call apart
};
using Quad = Vertex[4]; // top left, top right, bottom left, bottom right

// Where drawing is allowed, in whole pixels.
struct Clip {
    std::int16_t left = -32768, top = -32768, right = 32767, bottom = 32767;
    bool isEmpty() const { return left >= right || top >= bottom; }
    std::uint64_t bits() const
    {
        std::uint64_t all;
        std::memcpy(&all, this, sizeof all);
        return all;
    }
    friend bool operator==(const Clip& a, const Clip& b) { return a.bits() == b.bits(); }
    friend Clip operator&(const Clip& a, const Clip& b)
    {
        return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right), std::min(a.bottom, b.bottom)};
    }
};

// What decides whether two quads share a draw call.
struct Brush {
    const Page* page = nullptr;
    Clip clip;
    friend bool operator==(const Brush&, const Brush&) = default;
};

// The quads of a frame, in the order in which they are drawn. The next frame is written over the last one. Quads that have
// not changed are kept, and need not even be moved as long as there are as many before them as in the last frame. Between the
// new quads and those of the last frame that are still to come there may be a gap.
class Quads {
public:
    void clear(); // forget the last frame
    void start(); // a new frame
    // Takes `count` quads of the last frame, from `first` on, as the next ones of this frame. Returns false if they are gone,
    // since the order has changed.
    bool keep(int first, int count)
    {
        if (count == 0)
            return true;
        if (!has(first, count))
            return false;
        const int from = first + m_shift;
        if (from != m_size)
            move(from, m_size, count);
        m_size += count;
        m_rest = from + count;
        return true;
    }
    bool has(int first, int count) const
    {
        return count == 0 || (first + m_shift >= m_rest && first + m_shift + count <= m_restEnd);
    }
    // These quads of the last frame are not needed any more, which leaves room for others.
    void drop(int first, int count)
    {
        if (count > 0 && has(first, count))
            m_rest = first + m_shift + count;
    }
    Vertex* add(const Brush& brush)
    {
        if (m_size == m_rest)
            widen();
        m_brushes[std::size_t(m_size)] = brush;
        return &m_vertices[std::size_t(m_size++) * 4];
    }

    // Finds the last quad that fills `area` with an opaque colour from the page `white`. All quads before it are hidden.
    void findVisible(const Rectangle& area, const Page& white);

    int size() const { return m_size; }
    int firstVisible() const { return m_firstVisible; }
    const Vertex* vertices() const { return m_vertices.data(); }
    const Brush& brush(int quad) const { return m_brushes[std::size_t(quad)]; }
    Clip difference(const Quads& other) const; // the part of the picture in which the two may differ; empty: they don't
    int runEnd(int from, int stop) const // the first quad with another brush
    {
        const Brush* const brushes = m_brushes.data();
        const Brush brush = brushes[from];
        do
            ++from;
        while (from < stop && brushes[from] == brush);
        return from;
    }

private:
    void move(int from, int to, int count);
    void widen();

    std::vector<Vertex> m_vertices;
    std::vector<Brush> m_brushes; // one for each quad
    int m_size = 0, m_firstVisible = 0;
    int m_rest = 0, m_restEnd = 0; // what is left of the last frame
    int m_shift = 0; // how far the rest was pushed back to make room
};
