#include "controls/layouts.h"
#include <algorithm>

namespace {
// Returns where something begins that leaves `free` pixels over. What does not fit begins at 0.
float startOf(float free, int align)
{
    return roundHalfUp(std::max(free, 0.f) * float(align) / 2);
}

// Rows and columns are placed in the same way, with the axes exchanged: `along` and `size` run with the line, `across` and
// `depth` over it.
struct Line {
    float Rectangle::*along;
    float Rectangle::*size;
    float Rectangle::*across;
    float Rectangle::*depth;
    float gap, before, after, above, below, length, height;
    int align, crossAlign;

    Size place(std::span<Rectangle> items) const // length and height of the whole
    {
        float end = before, deepest = 0;
        for (auto& item : items) {
            item.*along = end;
            end += item.*size + gap;
            deepest = std::max(deepest, item.*depth);
        }
        end += after - (items.empty() ? 0 : gap);
        const float shift = startOf(length - end, align), room = std::max(height, deepest + above + below) - above - below;
        for (auto& item : items) {
            item.*along += shift;
            item.*across = above + startOf(room - item.*depth, crossAlign);
        }
        return {end, deepest + above + below};
    }
};
}

Size RowLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    return Line{&Rectangle::x, &Rectangle::width, &Rectangle::y, &Rectangle::height, gap, padding.left, padding.right,
        padding.top, padding.bottom, view.width, view.height, int(align), int(verticalAlign)}
        .place(items);
}

Size ColumnLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    const Size size = Line{&Rectangle::y, &Rectangle::height, &Rectangle::x, &Rectangle::width, gap, padding.top, padding.bottom,
        padding.left, padding.right, view.height, view.width, int(verticalAlign), int(align)}
                          .place(items);
    return {size.height, size.width};
}

Size TiledColumnsLayout::operator()(std::span<Rectangle> items, Size view, float) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const float stepX = cell.width + horizontalGap, stepY = cell.height + verticalGap;
    const float room = view.height - padding.top - padding.bottom + verticalGap;
    const auto rows = std::size_t(stepY > 0 ? std::max(room / stepY, 1.f) : 1);
    const auto columns = (items.size() + rows - 1) / rows;
    const Size all{padding.left + padding.right + std::max(float(columns) * stepX - horizontalGap, 0.f),
        padding.top + padding.bottom + float(rows) * stepY - verticalGap};
    const float left = padding.left + startOf(view.width - all.width, int(align));
    const float top = padding.top + startOf(view.height - all.height, int(verticalAlign));
    for (std::size_t i = 0; i < items.size(); ++i) {
        items[i].x = left + float(i / rows) * stepX + startOf(cell.width - items[i].width, int(Align::Center));
        items[i].y = top + float(i % rows) * stepY + startOf(cell.height - items[i].height, int(VerticalAlign::Middle));
    }
    return all;
}

// Places the items in columns, with the axes exchanged before and after.
Size TiledRowsLayout::operator()(std::span<Rectangle> items, Size view, float position) const
{
    const auto exchange = [items] {
        for (auto& item : items)
            item = {item.y, item.x, item.height, item.width};
    };
    const TiledColumnsLayout columns{.horizontalGap = verticalGap,
        .verticalGap = horizontalGap,
        .align = Align::Center,
        .verticalAlign = VerticalAlign::Middle};
    exchange();
    const Size size = columns(items, {view.height, view.width}, position);
    exchange();
    return {size.height, size.width};
}
