#include "packing.h"
#include <algorithm>
#include <climits>
#include <cmath>

namespace {

// What lies on the page so far ends below in steps. These are given from left to right; y counts from the top.
struct Step {
    int x, width, y;
};

// Puts each box where its lower edge comes to lie highest. Returns the height that the page needs.
int layOut(std::vector<PackedBox*>& boxes, int pageWidth)
{
    std::vector<Step> edge{{0, pageWidth, 0}};
    int height = 0;
    for (PackedBox* box : boxes) {
        std::size_t best = edge.size();
        int bestY = INT_MAX;
        for (std::size_t first = 0; first < edge.size() && edge[first].x + box->width <= pageWidth; ++first) {
            int y = 0, covered = 0;
            for (std::size_t i = first; covered < box->width; ++i) {
                y = std::max(y, edge[i].y);
                covered += edge[i].width;
            }
            if (y < bestY) {
                bestY = y;
                best = first;
            }
        }
        if (best == edge.size())
            return INT_MAX;
        box->x = edge[best].x;
        box->y = bestY;
        height = std::max(height, bestY + box->height);

        // The box's lower edge becomes a step, and takes the place of those that it covers. The last one may be covered in part.
        auto covered = edge.begin() + best;
        int rest = box->width;
        while (covered != edge.end() && covered->width <= rest) {
            rest -= covered->width;
            covered = edge.erase(covered);
        }
        if (rest > 0) {
            covered->x += rest;
            covered->width -= rest;
        }
        edge.insert(covered, {box->x, box->width, bestY + box->height});
    }
    return height;
}

}

std::optional<PageSize> pack(std::vector<PackedBox>& boxes, int limit)
{
    std::vector<PackedBox*> order;
    double area = 0;
    int widest = 0;
    for (PackedBox& box : boxes) {
        order.push_back(&box);
        area += double(box.width) * box.height;
        widest = std::max(widest, box.width);
    }
    std::stable_sort(order.begin(), order.end(), [](const PackedBox* a, const PackedBox* b) {
        return a->height != b->height ? a->height > b->height : a->width > b->width;
    });

    // Tries about 150 widths, from an upright page to a flat one.
    PageSize best{0, 0};
    const int from = std::max(widest, int(std::sqrt(area) / 1.6));
    const int to = std::min(limit, std::max(widest, int(std::sqrt(area) * 1.6)));
    const int step = std::max(1, (to - from) / 150);
    for (int width = from; width <= to; width += step) {
        const int height = layOut(order, width);
        if (height <= limit && (best.width == 0 || double(width) * height < double(best.width) * best.height))
            best = {width, height};
    }
    if (best.width == 0)
        return std::nullopt;
    layOut(order, best.width); // again, since later widths have moved the boxes
    return best;
}
