#pragma once
#include "display/sheet.h"
#include <vector>

// The graphics context in which a sheet has its GL objects. The objects of dead sheets are deleted before the next frame. When
// the context is lost, they have gone with it.
struct Sheet::Context {
    std::vector<unsigned> textures, framebuffers; // to delete
    bool lost = false;
    bool changed = false; // true if a sheet has changed since the last frame

    void forget(unsigned texture, unsigned framebuffer)
    {
        if (lost)
            return;
        textures.push_back(texture);
        if (framebuffer)
            framebuffers.push_back(framebuffer);
    }
};
