#pragma once
#include "display/node.h"
#include "display/texture.h"

class Renderer;

namespace ImageUtils {
// Makes the node cover a box of this size and centres it there. Without `maxH` the width alone decides the scale, and the node's
// middle comes to lie at y = 0. Without `maintainProportions` the node is stretched to the box, and stays in its place.
void resize(Node& node, float maxW, float maxH = 0, bool maintainProportions = true);

// Returns a picture of the node as it is now, without the node's own position and scale. `clipRect`, in the node's coordinates,
// chooses a part. The picture lasts as long as the graphics context. It is null if there is nothing to see.
TexturePtr createBitmap(Renderer& renderer, Node& node, const std::optional<Rectangle>& clipRect = {});
}
