#pragma once
#include "controls/layouts.h"

// Equal cells that fill column after column, of which `inView` are seen at once. A scroller that rests at every column has
// wider steps than the columns stand apart. So each column glides, while the strip moves, from where it stands at one stop to
// where it stands at the next, and those in view stand in the same places at every stop.
struct SlidingColumns {
    int rows = 1, inView = 1;
    float horizontalGap = 0, verticalGap = 0;

    float step(Size view) const { return std::ceil(view.width / float(inView)); } // from one stop to the next
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};
