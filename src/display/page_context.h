#pragma once
#include "display/page.h"
#include <vector>

// The graphics context in which a page has its GL objects. Those of dead pages are deleted before the next frame, and
// those of a lost context by nobody.
struct Page::Context {
    std::vector<unsigned> textures, framebuffers; // to delete
    bool lost = false;
    bool changed = false; // a page has, since the last frame

    void forget(unsigned texture, unsigned framebuffer)
    {
        if (lost)
            return;
        textures.push_back(texture);
        if (framebuffer)
            framebuffers.push_back(framebuffer);
    }
};
