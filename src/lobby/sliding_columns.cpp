#include "lobby/sliding_columns.h"
#include <algorithm>
#include <cmath>

Size SlidingColumns::operator()(std::span<Rectangle> items, Size view, float position) const
{
    Size cell;
    for (const auto& item : items)
        cell = {std::max(cell.width, item.width), std::max(cell.height, item.height)};
    const float pitch = step(cell.width), line = cell.height + verticalGap;
    const float left = (view.width - float(inView) * pitch + horizontalGap) / 2;
    const float top = roundHalfUp((view.height - float(rows) * line + verticalGap) / 2);
    const int columns = (int(items.size()) + rows - 1) / rows, stops = std::max(columns - inView, 0);

    // Returns the left edge of a column while the strip rests at this stop. A margin keeps those in view apart from the others:
    // the last factor is 0 in view, -1 for the columns just left of the view, and 1 for those just right of it.
    const float margin = std::max(view.width - float(inView) * pitch, 0.f);
    const auto atRest = [&](int column, float stop) {
        return left + float(column) * pitch + margin * std::floor((float(column) - stop) / float(inView));
    };
    const float at = pitch > 0 ? std::clamp(position / pitch, 0.f, float(stops)) : 0;
    const float last = std::floor(at), next = std::ceil(at);
    for (int i = 0; i < int(items.size()); ++i) {
        auto& item = items[std::size_t(i)];
        const int column = i / rows;
        const float x = std::lerp(atRest(column, last), atRest(column, next), at - last);
        item.x = roundHalfUp(x + (cell.width - item.width) / 2);
        item.y = top + float(i % rows) * line + roundHalfUp((cell.height - item.height) / 2);
    }
    return {float(stops) * pitch + view.width, view.height};
}
