#pragma once
#include "assets/asset_store.h"
#include "assets/skin.h"
#include "core/resources.h"
#include "display/images.h"
#include "kit/art_names.h"

// The game's art by its names. What is made here follows a change of theme by itself, and so does all that is made of it.
template <class Made> std::unique_ptr<Made> themed(const Resources& resources, std::string_view art, std::unique_ptr<Made> made)
{
    resources.skin.on(RESKIN, made->lifetime(),
        [&resources, art = std::string(art), node = made.get()] { node->setTexture(resources.assets.texture(art)); });
    return made;
}

inline std::unique_ptr<Image> picture(const Resources& resources, std::string_view art)
{
    return themed(resources, art, Node::make<Image>(resources.assets.texture(art)));
}

// Its edges stay as they are when it is given another size. `colour` is multiplied in.
inline std::unique_ptr<SlicedImage> panel(
    const Resources& resources, std::string_view art, Insets edges, Colour colour = 0xFFFFFF)
{
    auto made = themed(resources, art, Node::make<SlicedImage>(resources.assets.texture(art), edges));
    made->setTint(colour);
    return made;
}
inline std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, float edge)
{
    return panel(resources, art, Insets{edge, edge, edge, edge});
}

inline std::unique_ptr<TiledImage> tiles(const Resources& resources, std::string_view art)
{
    return themed(resources, art, Node::make<TiledImage>(resources.assets.texture(art)));
}
