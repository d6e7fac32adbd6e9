#include "kit/pictures.h"

namespace {
template <class Made> std::unique_ptr<Made> themed(const Resources& resources, std::string_view art, std::unique_ptr<Made> made)
{
    resources.skin.on(
        RESKIN, made->lifetime(), [&resources, art = std::string(art), picture = static_cast<Picture*>(made.get())] {
            picture->setTexture(resources.assets.texture(art));
        });
    return made;
}
}

std::unique_ptr<Image> picture(const Resources& resources, std::string_view art)
{
    return themed(resources, art, Node::make<Image>(resources.assets.texture(art)));
}

std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, Insets edges, Colour colour)
{
    auto made = themed(resources, art, Node::make<SlicedImage>(resources.assets.texture(art), edges));
    made->setTint(colour);
    return made;
}

std::unique_ptr<SlicedImage> panel(const Resources& resources, std::string_view art, float edge)
{
    return panel(resources, art, Insets{edge, edge, edge, edge});
}

std::unique_ptr<TiledImage> tiles(const Resources& resources, std::string_view art, float textureScale)
{
    return themed(resources, art, Node::make<TiledImage>(resources.assets.texture(art), textureScale));
}
