#pragma once
#include "drawing.h"

// A PNG of the picture with fewer colours than it was drawn with, but none that one would miss.
// Between the colours that are left stands a fine grain, but not in `smooth` parts: stretched, it would become streaks.
std::string toPng(const Pixels& picture, const std::vector<Area>& smooth = {});
