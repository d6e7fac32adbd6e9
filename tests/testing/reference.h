#pragma once
#include "platform/headless/headless.h"
#include <string>

// Writes the picture to build/pictures/NAME.png, to be looked at, and compares it with tests/pictures/NAME.png: that is the
// picture about 240 pixels wide, so that only what a person would notice counts. A new look is accepted by copying
// build/pictures/small/NAME.png there.
bool looksAsBefore(const Screenshot& picture, const std::string& name);
