#pragma once
#include "display/sized.h"
#include "display/texture.h"
#include <array>

// All pictures have a texture, and a tint that is multiplied in: black gives a silhouette. There is no mode for opaque
// pictures: without blending they would look the same, but take another draw call.
class Picture : public Node {
public:
    explicit Picture(TexturePtr texture); // none: shows nothing
    const TexturePtr& texture() const { return m_texture; }
    void setTexture(TexturePtr texture);
    Colour tint() const { return m_tint; }
    void setTint(Colour tint);
    void setSmooth(); // looks better when it is drawn much smaller than it is; stays so with other textures

protected:
    TexturePtr m_texture;
    Colour m_tint = 0xFFFFFF;
    bool m_smooth = false;
};

// As large as its texture. Setting width or height rescales the texture.
class Image final : public Picture {
public:
    using Picture::Picture;

protected:
    Rectangle ownBounds() const override;
    void draw(Painter& painter) const override;
};

// This picture begins as large as its first texture. Setting width or height does not scale the texture.
class SizedPicture : public Sized<Picture> {
public:
    explicit SizedPicture(TexturePtr texture);
};

struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0; // stage pixels, whatever the texture's scale
};
// Stretches the middle of a texture, while corners and edges keep their size. Without insets at top and bottom (or left and
// right), the texture is cut into three. A new texture does not change the size.
class SlicedImage final : public SizedPicture {
public:
    SlicedImage(TexturePtr texture, Insets insets);
    ~SlicedImage() override; // compiled once, not in every file that makes one

protected:
    void draw(Painter& painter) const override;

private:
    Insets m_insets;
};

class TiledImage final : public SizedPicture {
public:
    explicit TiledImage(TexturePtr texture, float textureScale = 1);

protected:
    void draw(Painter& painter) const override;

private:
    float m_textureScale;
};

class Box final : public Sized<Node> {
public:
    Box(float width, float height, Colour colour, float alpha = 1);
    void setColour(Colour colour);
    void setCornerAlphas(std::array<float, 4> alphas); // top left, top right, bottom left, bottom right

protected:
    void draw(Painter& painter) const override;

private:
    Colour m_colour;
    std::array<float, 4> m_alphas{1, 1, 1, 1};
};
