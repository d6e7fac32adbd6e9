#include "shelf/display/display_utils.h"
#include "core/log.h"

namespace DisplayUtils {
namespace {
// Draws the source over the target, whose colours are already multiplied by their alpha.
void draw(Bitmap& target, Bitmap source, int left, int top)
{
    source.multiply();
    for (int y = std::max(0, -top); y < source.height && y + top < target.height; ++y)
        for (int x = std::max(0, -left); x < source.width && x + left < target.width; ++x) {
            const auto* from = &source.rgba[4 * (std::size_t(y) * std::size_t(source.width) + std::size_t(x))];
            auto* to = &target.rgba[4 * (std::size_t(y + top) * std::size_t(target.width) + std::size_t(x + left))];
            for (int i = 0; i < 4; ++i)
                to[i] = std::uint8_t(from[i] + to[i] * (255 - from[3]) / 255);
        }
}

Bitmap transparent(int width, int height)
{
    width = std::max(width, 0);
    height = std::max(height, 0);
    return {.width = width,
        .height = height,
        .rgba = std::vector<std::uint8_t>(std::size_t(width) * std::size_t(height) * 4),
        .isMultiplied = true};
}
}

void removeChildren(Node& target, std::initializer_list<Node*> children)
{
    for (auto* child : children)
        if (child && child->parent() == &target)
            child->remove();
}

Node& addSibling(std::unique_ptr<Node> newChild, Node& existingChild, int indexOffset)
{
    auto& parent = *existingChild.parent();
    const auto& all = parent.children();
    const auto place = std::find_if(all.begin(), all.end(), [&](const auto& child) { return child.get() == &existingChild; });
    const auto index = std::clamp<std::ptrdiff_t>(place - all.begin() + indexOffset, 0, std::ssize(all));
    return parent.insert(std::move(newChild), std::size_t(index));
}

Result<Bitmap> joinBitmapData(const std::vector<const Bitmap*>& bitmaps)
{
    int width = 0, height = 0;
    for (std::size_t i = 0; i < bitmaps.size(); ++i)
        if (const auto* bitmap = bitmaps[i]) {
            width += bitmap->width;
            height = std::max(height, bitmap->height);
        } else {
            Logger("DisplayUtils").debug("Warning: Invalid BitmapData[{index}]: null", {{"index", i}});
        }
    if (width == 0 || height == 0)
        return Failure{"At least 1 BitmapData is required"};
    auto joined = transparent(width, height);
    int x = 0;
    for (const auto* bitmap : bitmaps)
        if (bitmap) {
            draw(joined, *bitmap, x, 0);
            x += bitmap->width;
        }
    return joined;
}

Bitmap joinBitmapDataUsingOffset(const Bitmap& first, Point firstOffset, const Bitmap& second, Point secondOffset)
{
    auto joined = transparent(int(std::max(float(first.width) + firstOffset.x, float(second.width) + secondOffset.x)),
        int(std::max(float(first.height) + firstOffset.y, float(second.height) + secondOffset.y)));
    draw(joined, first, int(firstOffset.x), int(firstOffset.y));
    draw(joined, second, int(secondOffset.x), int(secondOffset.y));
    return joined;
}
}
