#pragma once
#include "display/texture.h"

// From the first colour (0) to the second (1), each channel by itself: for tints that change slowly.
Colour blend(Colour from, Colour to, float part);
