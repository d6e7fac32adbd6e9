#pragma once
#include "assets/asset_store.h"
#include "core/resources.h"
#include "display/images.h"

// The game's art by its names.
inline std::unique_ptr<Image> picture(const Resources& resources, std::string_view art)
{
    return Node::make<Image>(resources.assets.texture(art));
}

// Its edge of `border` pixels stays as it is when it is given another size.
inline std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, float border)
{
    return Node::make<SlicedImage>(resources.assets.texture(art), Insets{border, border, border, border});
}
