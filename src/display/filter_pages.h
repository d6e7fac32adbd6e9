#pragma once
#include "display/shared_pages.h"

class Renderer;

// Keeps the pictures that filters have drawn, on pages that exist only on the GPU and share draw calls with all others.
class FilterPages {
public:
    explicit FilterPages(Renderer& renderer)
        : m_renderer(renderer)
    {
    }

    struct Picture {
        std::shared_ptr<Page> page;
        Rectangle region;
        std::weak_ptr<const char> kept = {}; // expires when all pictures are dropped or the graphics context is lost
    };
    void startRound(); // see Renderer::round()
    // Both draw over the picture that `result` holds already, if it has the same size.
    // Makes the shape soft and white. Sigma is the width of the bell curve that spreads it, at most 3 pixels.
    void blur(const Page& shape, float sigma, float strength, Picture& result);
    // 0 leaves brightness and saturation as they are, -1 takes them away.
    void recolour(const Page& picture, float brightness, float saturation, Picture& result);

private:
    static constexpr int REACH = 9; // pixels to each side that a blur takes in; its shader counts them too
    unsigned program(unsigned& name, const char* shader);
    void pass(const Page& from, const Page& to, const Rectangle& region);
    void place(const Page& picture, Picture& result);

    Renderer& m_renderer;
    SharedPages m_pages{1024};
    std::shared_ptr<const char> m_kept = std::make_shared<const char>();
    unsigned m_blurring = 0, m_recolouring = 0, m_corners = 0; // two GL programs and a vertex buffer; 0 until the first use
};
