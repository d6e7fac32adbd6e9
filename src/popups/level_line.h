#pragma once
#include "display/fit_box.h"

// Puts a new level and what stands before it side by side, in the middle of `width`. They shrink if that is too narrow. Both
// keep their own y.
std::unique_ptr<FitBox> levelLine(float width, std::unique_ptr<Node> before, std::unique_ptr<Node> level, float gap);
