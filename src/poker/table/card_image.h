#pragma once
#include "display/images.h"
#include "poker/table_look.h"

// One side of a card: pictures of the theme that lie on each other and turn together. They are drawn one by one, so there
// is no picture of the whole card to keep, and turning costs no more than any other picture.
class CardImage : public Node {
public:
    explicit CardImage(const TableLook& look)
        : m_look(look)
    {
        setTouchable(false);
    }
    void setDimmed(bool dimmed); // a dimmed card lies under its shadow, which darkens it
    // How far the card has turned about its vertical middle: at 1 and -1 it lies flat, at 0 only its edge is visible. Above 0
    // the right edge comes nearer and grows, below 0 the left one.
    void setFlipLocation(float location);
    float flipLocation() const { return m_flipLocation; }

protected:
    struct Layer {
        TexturePtr texture;
        Rectangle place;
        Colour tint = 0xFFFFFF;
    };
    virtual void compose() = 0; // calls setLayers() at its end; it is called again for each theme
    void setLayers(std::vector<Layer> layers, Size size); // `size` is that of the part that turns
    bool isDimmed() const { return m_isDimmed; }

    void build() override;
    Rectangle ownBounds() const override;
    void draw(Painter& painter) const override;

    const TableLook& m_look;

private:
    Point turned(Point flat) const; // where a point of the flat card lies while the card turns

    std::vector<Layer> m_layers; // the lowest first
    Size m_size;
    float m_flipLocation = 1;
    bool m_isDimmed = false;
};
