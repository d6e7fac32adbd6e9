#pragma once
#include "core/geometry.h"
#include <algorithm>
#include <cstdint>
#include <cstring>
#include <vector>

class Sheet;

struct Vertex {
    static constexpr int PIXEL_PARTS = 8;
    Point at; // pixels of what is drawn on
    // Each of these is written as one number, while GL reads it as bytes or short integers.
    std::uint32_t place; // on the sheet, in parts of a pixel: x in the lower half, y in the upper
    std::uint32_t rgba; // alpha multiplied in; without alpha, the colour is light that is added
    std::uint32_t sheet; // Sheet::m_content: GL reads the lowest byte, its number, and the rest tells what the sheet shows
};
using Quad = Vertex[4]; // top left, top right, bottom left, bottom right

// Where drawing is allowed, in whole pixels.
struct Clip {
    std::int16_t left = -32768, top = -32768, right = 32767, bottom = 32767;
    bool isEmpty() const { return left >= right || top >= bottom; }
    std::uint64_t bits() const // all four, to be compared at once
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

// The sheet and the clip of a quad. Neighbouring quads with the same clip can share a draw call, even if their sheets differ.
struct Brush {
    const Sheet* sheet = nullptr;
    Clip clip;
    friend bool operator==(const Brush&, const Brush&) = default;
};

// The quads of a frame, in the order in which they are drawn.
class Quads {
public:
    void clear() { m_size = 0; } // the memory is kept
    // Returns the corners of a new quad, which the caller fills in. They stay valid until the next quad is added.
    Vertex* add(const Brush& brush)
    {
        reserve(1);
        m_brushes[std::size_t(m_size)] = brush;
        return &m_vertices[std::size_t(m_size++) * 4];
    }
    // Adds `count` quads of another frame, from `first` on.
    void copy(const Quads& other, int first, int count)
    {
        if (count == 0)
            return;
        reserve(count);
        std::copy_n(&other.m_vertices[std::size_t(first) * 4], count * 4, &m_vertices[std::size_t(m_size) * 4]);
        std::copy_n(&other.m_brushes[std::size_t(first)], count, &m_brushes[std::size_t(m_size)]);
        m_size += count;
    }

    // Finds the last quad that fills `area` with an opaque colour from the sheet `white`. All quads before it are hidden.
    void findVisible(const Rectangle& area, const Sheet& white);

    int size() const { return m_size; }
    int firstVisible() const { return m_firstVisible; }
    const Vertex* vertices() const { return m_vertices.data(); }
    const Brush& brush(int quad) const { return m_brushes[std::size_t(quad)]; }
    Clip difference(const Quads& other) const; // the part of the picture in which the two may differ; empty: they don't
    int runEnd(int from, int stop) const // the first quad with another brush
    {
        const auto isOther = [brush = m_brushes[std::size_t(from)]](const Brush& next) { return next != brush; };
        return int(std::find_if(m_brushes.begin() + from, m_brushes.begin() + stop, isOther) - m_brushes.begin());
    }

private:
    void reserve(int count)
    {
        if (m_size + count > int(m_brushes.size()))
            widen(count);
    }
    void widen(int count);

    // Both have room for more quads than there are.
    std::vector<Vertex> m_vertices;
    std::vector<Brush> m_brushes; // one for each quad
    int m_size = 0, m_firstVisible = 0;
};
