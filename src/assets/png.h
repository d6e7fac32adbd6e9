#pragma once
#include "display/texture.h"
#include "platform/files.h"
#include <optional>
#include <string_view>

// Returns none for what is no PNG, and for a damaged one.
std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide);
