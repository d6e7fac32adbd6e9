#pragma once
#include "display/texture.h"
#include "platform/files.h"
#include <optional>
#include <string_view>

// Decodes the two kinds of PNG that the game's own art has: a byte each for red, green, blue and alpha, or one byte for one
// of up to 256 colours; neither is interlaced. Returns none for another kind or a damaged file.
std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide);
