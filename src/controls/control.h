#pragma once
#include "display/node.h"

inline constexpr EventType<> CHANGE{"change"}; // a control's value or selection, by a finger or by code
inline constexpr EventType<> CLOSE{"close"}; // it has closed, or wishes that its owner removes it

// A node with a size of its own: it takes the one it is given and never rescales its contents, which may overhang it.
class Control : public Node {
public:
    float width() const override { return m_size.width * std::abs(scaleX()); }
    float height() const override { return m_size.height * std::abs(scaleY()); }
    void setWidth(float width) override { resize({width, m_size.height}); }
    void setHeight(float height) override { resize({m_size.width, height}); }

protected:
    Rectangle ownBounds() const override { return {0, 0, m_size.width, m_size.height}; }
    void resize(Size size)
    {
        if (size == m_size)
            return;
        m_size = size;
        invalidate();
    }
    Size m_size;
};
