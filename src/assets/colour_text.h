#pragma once
#include "display/texture.h"
#include <string_view>

// Reads "#FF8000", "FF8000" or "0xFF8000". A text that is no colour gives 0.
Colour colourFromText(std::string_view text);
