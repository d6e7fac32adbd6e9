#pragma once
#include "display/matrix.h"
#include "display/page.h"
#include <array>
#include <span>
#include <vector>

class Node;
struct Halo;

enum class Blend : std::uint8_t { Normal, Add };
struct Ink {
    Colour colour = 0xFFFFFF; // multiplied into the picture
    float alpha = 1;
    Blend blend = Blend::Normal;
};

// Collects the quads of a frame. Nodes call it from draw(), with places in their own coordinates; position, alpha and
// clipping of the node are already taken care of. Corners are in the order top left, top right, bottom left, bottom right.
class Painter {
public:
    void picture(const Texture& texture, const Rectangle& place, Ink ink = {}); // the whole, with its cut-off edge
    void stretched(const Texture& texture, const std::array<Point, 4>& corners, Ink ink = {});
    // `region` in page pixels: for glyphs and for pictures that are cut into pieces.
    void quad(const Page& page, const Rectangle& region, const Rectangle& place, Ink ink = {});
    void fill(const Rectangle& place, Ink ink);
    void fill(const Rectangle& place, Colour colour, const std::array<float, 4>& alphas);

    void node(const Node& node); // where it stands in its parent
    void contents(const Node& node); // in own coordinates, without its position, alpha, clip and effect

    const Matrix& matrix() const { return m_matrix; } // from own coordinates to pixels of what is drawn on
    Renderer& renderer() { return m_renderer; }
    const Halo* halo = nullptr; // while it is set, texts draw it instead of their glyphs

private:
    friend class Renderer;
    struct Vertex {
        float x, y;
        std::uint16_t u, v; // 32768 is the page's far edge
        std::uint32_t rgba; // alpha multiplied in
        std::uint8_t page;
        std::uint8_t solid; // 255: no picture, just the colour
        std::uint8_t cover; // 0: adds its light to what lies below
        std::uint8_t unused;
    };
    static constexpr int MostPages = 4;
    struct Batch {
        std::array<const Page*, MostPages> pages;
        int pageCount;
        int firstVertex;
        std::optional<Rectangle> clip;
    };

    explicit Painter(Renderer& renderer)
        : m_renderer(renderer)
    {
    }
    void start(const Matrix& matrix);
    Vertex* next(const Page* page);
    void put(const Page* page, const Rectangle& region, const std::array<Point, 4>& corners,
        const std::array<std::uint32_t, 4>& colours, Blend blend);

    Renderer& m_renderer;
    std::vector<Vertex> m_vertices;
    std::vector<Batch> m_batches;
    Matrix m_matrix;
    float m_alpha = 1;
    std::optional<Rectangle> m_clip; // in pixels of what is drawn on
};

// Draws a node with all below it in its own way, such as a cached picture with a glow around it:
//   if (changed) painter.renderer().drawInto(*page, place, [&](Painter& inner) { inner.contents(node); });
//   painter.picture(...)
class Effect {
public:
    virtual ~Effect() = default;
    // In the node's own coordinates. `changed`: since the last call.
    virtual void draw(Painter& painter, const Node& node, bool changed) = 0;
};
