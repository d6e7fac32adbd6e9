#include "display/halo.h"
#include <cmath>

Spread Halo::spread(float scale) const
{
    // Even a glow with next to no blur shows as a thin outline.
    const auto sigma = [&](float blur) { return std::sqrt(0.36f + blur * blur / 14) * scale; };
    return {sigma(blurX), sigma(blurY), strength};
}
