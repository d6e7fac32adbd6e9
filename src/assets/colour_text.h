#pragma once
#include "display/texture.h"
#include <string_view>

// "#FF8000", "FF8000" or "0xFF8000"; 0 for what is no colour.
Colour colourFromText(std::string_view text);
