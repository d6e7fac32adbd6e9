#pragma once
#include "display/texture.h"
#include <optional>
#include <string_view>

// Returns none for what is no JPEG, and also for one that is cut or damaged: whoever loads it can ask for it again.
std::optional<Bitmap> decodeJpeg(std::string_view bytes, int largestSide);
