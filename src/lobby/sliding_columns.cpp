#include "lobby/sliding_columns.h"
#include <algorithm>

Size SlidingColumns::operator()(std::span<Rectangle> items, Size view, float position) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const float pitch = step(cell.width), line = cell.height + verticalGap;
    const float left = (view.width - float(inView) * pitch + horizontalGap) / 2;
    const float top = roundHalfUp((view.height - float(rows) * line + verticalGap) / 2);
    // How much further a column moves that comes or goes.
    const float margin = std::max(view.width - float(inView) * pitch, 0.f);
    const int columns = (int(items.size()) + rows - 1) / rows, stops = std::max(columns - inView, 0);

    const float at = pitch > 0 ? std::clamp(position / pitch, 0.f, float(stops)) : 0;
    const float part = at - std::floor(at);
    const auto margins = [&](int column, float stop) { return std::floor((float(column) - stop) / float(inView)); };
    for (int i = 0; i < int(items.size()); ++i) {
        auto& item = items[std::size_t(i)];
        const int column = i / rows;
        const float out = (1 - part) * margins(column, std::floor(at)) + part * margins(column, std::ceil(at));
        item.x = roundHalfUp(left + float(column) * pitch + out * margin + (cell.width - item.width) / 2);
        item.y = top + float(i % rows) * line + roundHalfUp((cell.height - item.height) / 2);
    }
    return {float(stops) * pitch + view.width, view.height};
}
