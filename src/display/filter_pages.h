#pragma once
#include "display/shared_pages.h"

class Renderer;

// The pictures that filters have drawn, on pages that exist on the GPU alone and batch with all others.
class FilterPages {
public:
    explicit FilterPages(Renderer& renderer)
        : m_renderer(renderer)
    {
    }

    struct Picture {
        std::shared_ptr<Page> page;
        Rectangle region;
        std::weak_ptr<const char> kept = {}; // ends when all are dropped, or lost with the graphics context
    };
    // Both draw over the last picture if it has the same size.
    // White, and as opaque as the shape's surroundings are covered by it. Sigma is that of the bell curve, at most 3.
    void blur(const Page& shape, float sigma, float strength, Picture& result);
    // 0 leaves brightness and saturation as they are, -1 takes them away.
    void recolour(const Page& picture, float brightness, float saturation, Picture& result);

private:
    static constexpr int Reach = 9; // pixels to each side that a blur takes in; its shader counts them too
    unsigned program(unsigned& name, const char* shader);
    void pass(const Page& from, const Page& to, const Rectangle& region);
    void place(const Page& picture, Picture& result);

    Renderer& m_renderer;
    SharedPages m_pages{1024};
    std::shared_ptr<const char> m_kept = std::make_shared<const char>();
    unsigned m_blurring = 0, m_recolouring = 0, m_corners = 0;
};
