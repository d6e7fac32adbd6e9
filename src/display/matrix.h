#pragma once
#include "core/geometry.h"
#include <algorithm>
#include <array>

// Places one coordinate system inside another: turned, scaled and moved.
struct Matrix {
    float a = 1, b = 0; // where one pixel to the right leads
    float c = 0, d = 1; // where one pixel down leads
    float x = 0, y = 0;

    friend constexpr bool operator==(const Matrix&, const Matrix&) = default;
    constexpr Point operator*(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // The result applies `inner` first.
    friend constexpr Matrix operator*(const Matrix& outer, const Matrix& inner)
    {
        const Point at = outer * Point{inner.x, inner.y};
        return {outer.a * inner.a + outer.c * inner.b, outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d, outer.b * inner.c + outer.d * inner.d, at.x, at.y};
    }
    // A matrix that flattens everything to a line has no inverse, and gives all zeros.
    constexpr Matrix inverse() const
    {
        const float area = a * d - b * c;
        if (area == 0)
            return {0, 0, 0, 0, 0, 0};
        const Matrix turned{d / area, -b / area, -c / area, a / area, 0, 0};
        const Point at = turned * Point{-x, -y};
        return {turned.a, turned.b, turned.c, turned.d, at.x, at.y};
    }
    // The smallest upright rectangle around `inner`.
    constexpr Rectangle around(const Rectangle& inner) const
    {
        const Point from = *this * Point{inner.x, inner.y};
        const Point top{a * inner.width, b * inner.width}, left{c * inner.height, d * inner.height}; // the ways along two sides
        return {from.x + std::min(top.x, 0.f) + std::min(left.x, 0.f), from.y + std::min(top.y, 0.f) + std::min(left.y, 0.f),
            std::max(top.x, -top.x) + std::max(left.x, -left.x), std::max(top.y, -top.y) + std::max(left.y, -left.y)};
    }
};

constexpr Rectangle intersection(const Rectangle& a, const Rectangle& b)
{
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(std::min(a.right(), b.right()) - x, 0.f), std::max(std::min(a.bottom(), b.bottom()) - y, 0.f)};
}
