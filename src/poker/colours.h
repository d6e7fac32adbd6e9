#pragma once
#include "display/texture.h"

// Mixes two colours, channel by channel, for tints that change slowly. `part` 0 gives `from`, 1 gives `to`.
Colour blend(Colour from, Colour to, float part);
