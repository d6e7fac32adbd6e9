#pragma once
#include "display/node.h"
#include "display/texture.h"
#include <array>

// What all pictures share: a texture, a tint that is multiplied in (black gives a silhouette), and a free size.
class Picture : public Node {
public:
    explicit Picture(TexturePtr texture);
    const TexturePtr& texture() const { return m_texture; }
    virtual void setTexture(TexturePtr texture);
    Colour tint() const { return m_tint; }
    void setTint(Colour tint);

protected:
    TexturePtr m_texture;
    Colour m_tint = 0xFFFFFF;
};

// As large as its texture. Setting width or height rescales it.
class Image final : public Picture {
public:
    using Picture::Picture;
    // A card's turn: top left, top right, bottom left, bottom right in own coordinates. None: the plain rectangle.
    void setCorners(std::optional<std::array<Point, 4>> corners);
};

struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0; // texture pixels at art scale 1
};
// Corners and edges keep their size, the middle stretches. With no top and bottom (or left and right) insets it is cut
// into three. A new texture keeps the size.
class SlicedImage final : public Picture {
public:
    SlicedImage(TexturePtr texture, Insets insets);
    void setWidth(float width) override;
    void setHeight(float height) override;
};

class TiledImage final : public Picture {
public:
    explicit TiledImage(TexturePtr texture, float textureScale = 1);
    void setWidth(float width) override;
    void setHeight(float height) override;
};

class Box final : public Node {
public:
    Box(float width, float height, Colour colour, float alpha = 1);
    void setColour(Colour colour);
    void setCornerAlphas(std::array<float, 4> alphas); // top left, top right, bottom left, bottom right
    void setWidth(float width) override;
    void setHeight(float height) override;
};
