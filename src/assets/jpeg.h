#pragma once
#include "display/texture.h"
#include <optional>
#include <string_view>

// Returns none for what is no JPEG. Of a damaged one it returns what can be read.
std::optional<Bitmap> decodeJpeg(std::string_view bytes, int largestSide);
