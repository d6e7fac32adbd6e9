#pragma once
#include "display/painter.h"
#include "display/spread.h"

// A soft or solid copy of a shape, beneath it.
struct Halo {
    Colour colour = 0;
    float alpha = 1;
    float blurX = 1, blurY = 1; // stage pixels
    float strength = 1;
    Point offset = {};

    Spread spread(float scale) const; // `scale`: pixels for one stage pixel
};
