#include "lobby/sliding_columns.h"
#include <algorithm>

Size SlidingColumns::operator()(std::span<Rectangle> items, Size view, float position) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const int columns = (int(items.size()) + rows - 1) / rows;
    const float stop = step(view), pitch = cell.width + horizontalGap, line = cell.height + verticalGap;
    const float left = (view.width - float(inView) * pitch + horizontalGap) / 2;
    const float top = roundHalfUp((view.height - float(rows) * line + verticalGap) / 2);
    const float margin = view.width - float(inView) * pitch; // between the last column in view and the next one, besides the gap

    // In the strip, while it rests on column `at`.
    const auto place = [&](int column, int at) {
        const float pages = std::floor(float(column - at) / float(inView));
        return float(at) * stop + left + float(column - at) * pitch + pages * margin;
    };
    const float exact = std::clamp(position / stop, 0.f, float(std::max(columns - inView, 0)));
    const int before = int(exact), after = int(std::ceil(exact));
    const float part = exact - float(before);
    for (int i = 0; i < int(items.size()); ++i) {
        auto& item = items[std::size_t(i)];
        const int column = i / rows;
        const float x = (1 - part) * place(column, before) + part * place(column, after);
        item.x = roundHalfUp(x + (cell.width - item.width) / 2);
        item.y = top + float(i % rows) * line + roundHalfUp((cell.height - item.height) / 2);
    }
    return {float(columns) * stop, view.height};
}
