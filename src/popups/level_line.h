#pragma once
#include "display/fit_box.h"

// A new level and what stands before it, side by side in the middle of `width`; smaller where that is too narrow. Both keep
// their height on the line.
std::unique_ptr<FitBox> levelLine(float width, std::unique_ptr<Node> before, std::unique_ptr<Node> level, float gap);
