#pragma once
#include "controls/layouts.h"

// A layout of equal cells that fill one column after the other. `inView` columns are visible at a time, in the middle of the
// view, and the strip can stop at every column. While it moves, the visible columns follow the finger. A column that comes or
// goes moves further than that, so that it is never half visible when the strip stands still.
struct SlidingColumns {
    int rows = 1, inView = 1;
    float horizontalGap = 0, verticalGap = 0;

    float step(float cellWidth) const { return cellWidth + horizontalGap; } // how far apart two stops are
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};
