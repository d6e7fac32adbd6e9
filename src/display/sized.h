#pragma once
#include "display/node.h"

// A node with a size of its own. setWidth() and setHeight() take it in the node's own pixels, before its scale. They never
// rescale the contents, which may overhang the size.
template <class Base> class Sized : public Base {
public:
    float width() const override { return m_size.width * std::abs(this->scaleX()); }
    float height() const override { return m_size.height * std::abs(this->scaleY()); }
    void setWidth(float width) override { resize({width, m_size.height}); }
    void setHeight(float height) override { resize({m_size.width, height}); }

protected:
    template <class... Args>
    explicit Sized(Size size = {}, Args&&... args)
        : Base(std::forward<Args>(args)...)
        , m_size(size)
    {
    }
    Rectangle ownBounds() const override { return {0, 0, m_size.width, m_size.height}; }
    void resize(Size size)
    {
        if (size == m_size)
            return;
        m_size = size;
        this->invalidate();
        this->redraw();
    }
    Size m_size;
};
