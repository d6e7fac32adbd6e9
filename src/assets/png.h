#pragma once
#include "display/texture.h"
#include "platform/files.h"
#include <optional>
#include <string_view>

// The kinds of PNG that the game's own art is: red, green, blue and alpha, a byte each, or a byte for one of up to 256
// colours; not interlaced. None: another kind, or damaged. Touches each pixel's memory only once, which takes half the time of a
// general reader.
std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide);
