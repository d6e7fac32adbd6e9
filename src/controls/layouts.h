#pragma once
#include "core/geometry.h"
#include "display/label.h"
#include <functional>
#include <span>

// Places the items of a list, which come with their sizes and in the order of the data, and returns the size of the whole. A
// layout is any function of this kind. `view` is the list's own size, and `position` tells how far it is scrolled.
using ListLayout = std::function<Size(std::span<Rectangle> items, Size view, float position)>;

// Returns where something begins that leaves `free` pixels over. `align` is 0 for the start, 1 for the middle and 2 for the end.
inline float startOf(float free, int align)
{
    return roundHalfUp(free * float(align) / 2);
}

struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// Places items side by side. If they leave room, they are aligned as a whole.
struct RowLayout {
    float gap = 0;
    Padding padding = {};
    Align align = Align::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};

// Places items one below the other.
struct ColumnLayout {
    float gap = 0;
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};

// Equal cells that fill row after row, as many in each as the width holds. The whole stands in the middle.
struct TiledRowsLayout {
    float horizontalGap = 0, verticalGap = 0;
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};
