#include "shelf/display/image_utils.h"
#include "display/renderer.h"

void ImageUtils::resize(Node& node, float maxW, float maxH, bool maintainProportions)
{
    if (!maintainProportions)
        return node.setSize(maxW, maxH);
    node.setScale(1);
    const Size size{node.width(), node.height()};
    if (size.width <= 0 || size.height <= 0)
        return;
    const float scale = std::max(maxW / size.width, maxH / size.height);
    node.setScale(scale);
    node.setPosition((maxW - size.width * scale) / 2, (maxH - size.height * scale) / 2);
}

TexturePtr ImageUtils::createBitmap(Renderer& renderer, Node& node, const std::optional<Rectangle>& clipRect)
{
    node.validate();
    const auto area = clipRect.value_or(node.bounds(node));
    const int width = int(std::ceil(area.width)), height = int(std::ceil(area.height));
    if (width < 1 || height < 1)
        return nullptr;
    auto sheet = std::make_shared<Sheet>(width, height);
    renderer.drawInto(*sheet, {1, 0, 0, 1, -area.x, -area.y}, [&](Painter& painter) { painter.contents(node); });
    return makeTexture(sheet, {0, 0, float(width), float(height)});
}
