#pragma once
#include "display/faces.h"

// Tells how a shape is made soft and larger, for a glow, an outline or a shadow.
struct Spread {
    float sigma = 0; // of the bell curve that blurs it, in pixels
    float strength = 0; // multiplies what the blur has thinned out: much of it makes an outline
    friend bool operator==(const Spread&, const Spread&) = default;
    explicit operator bool() const { return strength > 0; }
    // Returns how many pixels become one, in each direction, since a soft shape needs few.
    int step() const;
};

// Place and size of the result are in the larger pixels that step() gives. Transparent edges are cut off.
Coverage soften(const Coverage& shape, const Spread& by);
