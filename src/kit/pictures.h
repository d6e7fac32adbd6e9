#pragma once
#include "assets/asset_store.h"
#include "assets/skin.h"
#include "core/resources.h"
#include "display/images.h"
#include "kit/art_names.h"

// These functions make pictures from the game's art by its names. The pictures follow a change of theme by themselves.
std::unique_ptr<Image> picture(const Resources& resources, std::string_view art);

// The edges keep their size when the panel is given another one. `colour` is multiplied into the picture.
std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, Insets edges, Colour colour = 0xFFFFFF);
std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, float edge);

std::unique_ptr<TiledImage> tiles(const Resources& resources, std::string_view art, float textureScale = 1);
