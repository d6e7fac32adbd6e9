#pragma once
#include "drawing.h"

// A PNG of the picture, with fewer colours than were drawn, but so many that nobody sees a difference.
// Between the colours that are left stands a fine grain, but not in `smooth` parts: stretched, it would become streaks.
std::string toPng(const Pixels& picture, const std::vector<Area>& smooth = {});
