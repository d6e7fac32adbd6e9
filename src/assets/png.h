#pragma once
#include "display/texture.h"
#include "platform/files.h"
#include <optional>
#include <string_view>

// The game has its own reader, since with libpng the page would be larger, and its pictures would come later. A test compares
// the two.
// Returns none for what is no PNG, and for a damaged one.
std::optional<Bitmap> decodePng(std::string_view bytes, int largestSide);
