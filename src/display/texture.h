#pragma once
#include "core/geometry.h"
#include <cstdint>
#include <memory>
#include <vector>

using Colour = std::uint32_t; // 0xRRGGBB

struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba; // rows from the top
    bool isMultiplied = false; // by alpha, as the GPU wants it
    void multiply(); // takes long for a large picture, so any thread may do it
};

class Page; // one picture on the GPU

// A part of a page. Sizes are stage pixels: an atlas at art scale 2 gives the same size with twice the pixels.
struct Texture {
    std::shared_ptr<Page> page;
    Rectangle region; // page pixels
    float scale = 1; // page pixels for one stage pixel
    Rectangle frame; // where the region lies in the whole picture, whose transparent edge the atlas cut off
    Size size; // of the whole picture
};
// Shared: views may go on showing a texture after its atlas has been replaced by another.
using TexturePtr = std::shared_ptr<const Texture>;
