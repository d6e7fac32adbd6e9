#pragma once
#include "display/node.h"
#include "display/texture.h"

class Renderer;

namespace ImageUtils {
// Covers a box and is centred on it; where the proportions need not stay, it fills the box and remains in its place.
void resize(Node& node, float maxW, float maxH = 0, bool maintainProportions = true);

// A picture of the node as it is now, without its own position and scale: all of it, or a part in its own coordinates. It lasts
// as long as the graphics context. None: there is nothing to be seen.
TexturePtr createBitmap(Renderer& renderer, Node& node, const std::optional<Rectangle>& clipRect = {});
}
