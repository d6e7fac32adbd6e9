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
    const RowLayout row{.gap = gap,
        .padding = {padding.top, padding.left, padding.bottom, padding.right},
        .align = Align(verticalAlign),
        .verticalAlign = VerticalAlign(align)};
    exchangeAxes(items);
    const Size size = row(items, {view.height, view.width}, position);
    exchangeAxes(items);
    return {size.height, size.width};
}

Size TiledColumnsLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const float stepX = cell.width + horizontalGap, stepY = cell.height + verticalGap;
    const float room = view.height - padding.top - padding.bottom + verticalGap; // the last row needs no gap below it
    const auto rows = std::size_t(stepY > 0 ? std::max(room / stepY, 1.f) : 1);
    const auto columns = (items.size() + rows - 1) / rows; // rounded up
    const Size all{padding.left + padding.right + std::max(float(columns) * stepX - horizontalGap, 0.f),
        padding.top + padding.bottom + float(rows) * stepY - verticalGap};
    const float left = padding.left + startWithin(view.width - all.width, int(align));
    const float top = padding.top + startWithin(view.height - all.height, int(verticalAlign));
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i].x = left + float(i / rows) * stepX + startWithin(cell.width - items[i].width, int(Align::Center));
        items[i].y = top + float(i % rows) * stepY + startWithin(cell.height - items[i].height, int(VerticalAlign::Middle));
    }
    return all;
}

// Places the items in columns, with the axes exchanged before and after.
Size TiledRowsLayout::operator()(std::span<Rectangle> items, Size view, float position) const
{
    const TiledColumnsLayout columns{.horizontalGap = verticalGap,
        .verticalGap = horizontalGap,
        .align = Align::Center,
        .verticalAlign = VerticalAlign::Middle};
    exchangeAxes(items);
    const Size size = columns(items, {view.height, view.width}, position);
    exchangeAxes(items);
    return {size.height, size.width};
}
