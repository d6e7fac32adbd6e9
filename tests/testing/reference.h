#pragma once
#include "platform/headless/headless.h"
#include <string>

// Writes the picture to build/pictures/NAME.png for a person to look at, and compares it with tests/pictures/NAME.png. The
// pictures there are only about 240 pixels wide, so that only differences count which a person would notice. To accept a new
// look, copy build/pictures/small/NAME.png there.
bool looksAsBefore(const Screenshot& picture, const std::string& name);
