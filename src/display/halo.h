#pragma once
#include "display/spread.h"
#include "display/texture.h"

// A soft or solid copy of a shape, beneath it.
struct Halo {
    // Painter::halo points here while the halo of a node with pictures is made, so that texts draw nothing. The halo of a text on
    // a picture would lie beneath that picture, where nobody sees it.
    static const Halo ONLY_PICTURES;

    Colour colour = 0;
    float alpha = 1;
    float sigma = 1; // as in Spread, but in stage pixels
    float strength = 1;
    Point offset = {};

    Spread spread(float scale) const { return {sigma * scale, strength}; } // `scale`: pixels for one stage pixel
};
