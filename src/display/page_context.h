#pragma once
#include "display/page.h"
#include <vector>

// The graphics context in which a page has its GL objects. The objects of dead pages are deleted before the next frame. When the
// context is lost, they have gone with it.
struct Page::Context {
    std::vector<unsigned> textures, framebuffers; // to delete
    bool lost = false;
    bool changed = false; // true if a page has changed since the last frame

    void forget(unsigned texture, unsigned framebuffer)
    {
        if (lost)
            return;
        textures.push_back(texture);
        if (framebuffer)
            framebuffers.push_back(framebuffer);
    }
};
