#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

struct Area {
    int x = 0, y = 0, width = 0, height = 0;
};

struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint32_t> argb; // rows from the top, alpha multiplied in

    std::uint32_t at(int x, int y) const { return argb[std::size_t(y) * width + x]; }
};

// The SVG stretched to exactly this size.
Pixels draw(const std::string& svg, int width, int height);
// The smallest part that holds all visible pixels; one pixel of an empty picture.
Area visiblePart(const Pixels& picture);
