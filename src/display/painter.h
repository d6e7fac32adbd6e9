#pragma once
#include "display/matrix.h"
#include "display/quads.h"
#include "display/sheet.h"
#include <array>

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
// painter.cpp draws a node, painter_update.cpp finds out what has changed since the last frame.
class Painter {
public:
    // Draws the whole picture, with the edge that the atlas has cut off. Without `place` it has its own size, at the top
    // left.
    void picture(const Texture& texture, const Ink& ink = {});
    void picture(const Texture& texture, const Rectangle& place, const Ink& ink = {});
    void stretched(const Texture& texture, const std::array<Point, 4>& corners, const Ink& ink = {});
    // `region` is in sheet pixels. This is for glyphs and for pictures that are cut into pieces.
    void quad(const Sheet& sheet, const Rectangle& region, const Rectangle& place, const Ink& ink = {});
    void fill(const Rectangle& place, const Ink& ink);
    void fill(const Rectangle& place, Colour colour, const std::array<float, 4>& alphas);

    void node(const Node& node); // draws the node at its place in the parent
    void contents(const Node& node); // draws it in its own coordinates, without its position, alpha, clip and effect

    const Matrix& matrix() const { return m_place.matrix; } // from own coordinates to pixels of what is drawn on
    Renderer& renderer() { return m_renderer; }
    const Halo* halo = nullptr; // while it is set, texts draw it instead of their glyphs

private:
    friend class Renderer;
    struct Place {
        Matrix matrix;
        float alpha = 1;
        Clip clip;
    };
    explicit Painter(Renderer& renderer)
        : m_renderer(renderer)
    {
    }
    // Collects the next frame of a tree that stays. Only what has changed since the last frame is collected anew.
    void update(const Node& root, const Matrix& place);
    void update(const Node& node, int parentFirst, const Place& outer);
    void updateContents(const Node& node, int first);
    void drawEffect(const Node& node);
    static void settle(const Node& node);
    void start(const Matrix& place); // begins a new picture, without any quads
    void forget() { m_root = nullptr; } // the last frame is not used any more
    bool enter(const Node& node, const Place& outer);
    bool clip(const Rectangle& own);
    Vertex* put(const Sheet& sheet, const Rectangle& region, const Rectangle& place, std::uint32_t rgba);

    Renderer& m_renderer;
    Quads m_quads;
    Quads m_last; // the last frame of a tree that stays
    Place m_place;
    const Node* m_root = nullptr; // the tree of the last frame; null if that frame must not be used again
    Matrix m_rootPlace;
};
