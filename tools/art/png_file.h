#pragma once
#include "drawing.h"

// A PNG of the picture with fewer colours than it was drawn with, but none that one would miss.
std::string toPng(const Pixels& picture);
