#pragma once
#include "display/faces.h"

// How a shape becomes the soft, larger one of a glow, an outline or a shadow.
struct Spread {
    float sigma = 0; // of the bell curve that blurs it, in pixels
    float strength = 0; // multiplies what the blur has thinned out: much of it makes an outline
    friend bool operator==(const Spread&, const Spread&) = default;
    explicit operator bool() const { return strength > 0; }
    // A soft shape needs few pixels: only each so many-th is kept.
    int step() const;
};

// Place and size of the result count in the larger pixels that `step` gives. Transparent edges are cut off.
Coverage spread(const Coverage& shape, const Spread& by);
