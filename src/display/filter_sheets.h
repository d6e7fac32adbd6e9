#pragma once
#include "core/lifetime.h"
#include "display/shared_sheets.h"

class Renderer;

// Keeps the pictures that filters have drawn, on sheets that exist only on the GPU and share draw calls with all others.
class FilterSheets {
public:
    explicit FilterSheets(Renderer& renderer)
        : m_renderer(renderer)
    {
    }

    struct Picture {
        std::shared_ptr<Sheet> sheet;
        Rectangle region;
        Lifetime::Watch kept = {}; // expires when all pictures are dropped or the graphics context is lost
    };
    void startRound(); // see Renderer::round()
    // Both draw over the picture that `result` holds already, if it has the same size.
    // Makes the shape soft and white. Sigma is the width of the bell curve that spreads it, at most 3 pixels.
    void blur(const Sheet& shape, float sigma, float strength, Picture& result);
    // 0 leaves brightness and saturation as they are, -1 takes them away.
    void recolour(const Sheet& picture, float brightness, float saturation, Picture& result);

private:
    static constexpr int REACH = 9; // pixels to each side that a blur takes in; its shader counts them too
    unsigned use(unsigned& program, const char* shader); // makes the program before its first use
    void pass(const Sheet& from, const Sheet& to, const Rectangle& region);
    void place(const Sheet& picture, Picture& result);

    Renderer& m_renderer;
    SharedSheets m_sheets{1024};
    std::optional<Lifetime> m_kept{std::in_place};
    unsigned m_blurring = 0, m_recolouring = 0, m_corners = 0; // two GL programs and a vertex buffer; 0 until the first use
};
