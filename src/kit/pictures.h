#pragma once
#include "assets/asset_store.h"
#include "assets/skin.h"
#include "core/resources.h"
#include "display/images.h"
#include "kit/art_names.h"

// The game's art by its names. What is made here follows a change of theme by itself, and so does all that is made of it.
std::unique_ptr<Image> picture(const Resources& resources, std::string_view art);

// Its edges stay as they are when it is given another size. `colour` is multiplied in.
std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, Insets edges, Colour colour = 0xFFFFFF);
std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, float edge);

std::unique_ptr<TiledImage> tiles(const Resources& resources, std::string_view art, float textureScale = 1);
