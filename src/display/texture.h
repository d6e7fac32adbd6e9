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

class Sheet; // one picture on the GPU

// A part of a sheet. Sizes are stage pixels: an atlas at art scale 2 gives the same size with twice the pixels.
struct Texture {
    std::shared_ptr<Sheet> sheet;
    Rectangle region; // sheet pixels
    float scale = 1; // sheet pixels for one stage pixel
    Rectangle frame; // where the region lies in the whole picture, whose transparent edge the atlas cut off
    Size size; // of the whole picture
};
// Shared: views may go on showing a texture after its atlas has been replaced by another.
using TexturePtr = std::shared_ptr<const Texture>;
