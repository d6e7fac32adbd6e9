#pragma once
#include <optional>
#include <vector>

struct PackedBox {
    int width, height;
    int x = 0, y = 0; // where pack() has put it
};
struct PageSize {
    int width, height;
};

// Lays the boxes side by side on the smallest page it finds whose sides are at most `limit`. None: they do not fit.
std::optional<PageSize> pack(std::vector<PackedBox>& boxes, int limit);
