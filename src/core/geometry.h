#pragma once
#include <cmath>

// Places and sizes in pixels, of the stage if nothing else is said. The origin is at the top left, x grows to the right and y
// down, and fractions are allowed.
struct Point {
    float x = 0, y = 0;
    friend constexpr bool operator==(Point, Point) = default;
    friend constexpr Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
};
struct Size {
    float width = 0, height = 0;
    friend constexpr bool operator==(Size, Size) = default;
};
struct Rectangle {
    float x = 0, y = 0, width = 0, height = 0;
    friend constexpr bool operator==(const Rectangle&, const Rectangle&) = default;
    constexpr float right() const { return x + width; }
    constexpr float bottom() const { return y + height; }
    constexpr bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
};

// Halves go up, also below zero: -4.5 becomes -4. std::round would give -5.
template <class Real> Real roundHalfUp(Real value)
{
    return std::floor(value + Real(0.5));
}
