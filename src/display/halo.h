#pragma once
#include "display/spread.h"
#include "display/texture.h"

// A soft or solid copy of a shape, beneath it.
struct Halo {
    static const Halo NONE; // known by its address: for texts that draw nothing, while the pictures beside them get a halo

    Colour colour = 0;
    float alpha = 1;
    float sigma = 1; // as in Spread, but in stage pixels
    float strength = 1;
    Point offset = {};

    Spread spread(float scale) const { return {sigma * scale, strength}; } // `scale`: pixels for one stage pixel
};
