#pragma once
#include "controls/layouts.h"

// Equal cells that fill column after column, of which `inView` are seen at once, in the middle of the view. The strip rests
// at every column. While it moves, the columns in view follow the finger; those that come and go have further to go, so that
// none of them is half in view at rest.
struct SlidingColumns {
    int rows = 1, inView = 1;
    float horizontalGap = 0, verticalGap = 0;

    float step(float cellWidth) const { return cellWidth + horizontalGap; } // from one place of rest to the next
    Size operator()(std::span<Rectangle> items, Size view, float position) const;
};
