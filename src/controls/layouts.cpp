#include "controls/layouts.h"
#include <algorithm>

namespace {
// As startOf(), but what does not fit begins at 0.
float startWithin(float free, int align)
{
    return startOf(std::max(free, 0.f), align);
}

void exchangeAxes(std::span<Rectangle> items)
{
    for (auto& item : items)
        item = {item.y, item.x, item.height, item.width};
}
}

Size RowLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    float end = padding.left, highest = 0;
    for (auto& item : items) {
        item.x = end;
        end += item.width + gap;
        highest = std::max(highest, item.height);
    }
    end += padding.right - (items.empty() ? 0 : gap); // no gap follows the last item
    const float shift = startWithin(view.width - end, int(align));
    const float height = highest + padding.top + padding.bottom;
    const float room = std::max(view.height, height) - padding.top - padding.bottom;
    for (auto& item : items) {
        item.x += shift;
        item.y = padding.top + startWithin(room - item.height, int(verticalAlign));
    }
    return {end, height};
}

// Places the items in a row, with the axes exchanged before and after.
Size ColumnLayout::operator()(std::span<Rectangle> items, Size view, float position) const
{
    exchangeAxes(items);
    const Size size = RowLayout{.gap = gap}(items, {view.height, view.width}, position);
    exchangeAxes(items);
    return {size.height, size.width};
}

Size TiledRowsLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const float stepX = cell.width + horizontalGap, stepY = cell.height + verticalGap;
    const float room = view.width + horizontalGap; // the last column needs no gap beside it
    const auto columns = std::size_t(stepX > 0 ? std::max(room / stepX, 1.f) : 1);
    const auto rows = (items.size() + columns - 1) / columns; // rounded up
    const Size all{float(columns) * stepX - horizontalGap, std::max(float(rows) * stepY - verticalGap, 0.f)};
    const float left = startWithin(view.width - all.width, int(Align::Center));
    const float top = startWithin(view.height - all.height, int(VerticalAlign::Middle));
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i].x = left + float(i % columns) * stepX + startWithin(cell.width - items[i].width, int(Align::Center));
        items[i].y = top + float(i / columns) * stepY + startWithin(cell.height - items[i].height, int(VerticalAlign::Middle));
    }
    return all;
}
