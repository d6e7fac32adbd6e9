#pragma once
#include "display/sized.h"
#include "display/text_format.h"

// A box of fixed size in whole pixels, whose one child shrinks to fit (by the same factor both ways; it never grows) and
// is then aligned. It reports its own size, whatever the child's. RESIZE is also raised when the child has a new place.
class FitBox : public Sized<Node> {
public:
    FitBox(float width, float height, Align align = Align::Center, VerticalAlign vertical = VerticalAlign::Middle);
    // The child must raise RESIZE when its size changes, as texts do.
    template <class T, class... Args> T& fit(Args&&... args)
    {
        removeChildren();
        T& child = add<T>(std::forward<Args>(args)...);
        child.on(RESIZE, lifetime(), [this] { invalidate(); });
        invalidate();
        return child;
    }
    void setVerticalAlign(VerticalAlign align);

    void setWidth(float width) override { Sized::setWidth(std::trunc(width)); }
    void setHeight(float height) override { Sized::setHeight(std::trunc(height)); }

protected:
    void measure() override;
    Rectangle ownBounds() const override { return {}; } // beside its child, touches go to what lies below

private:
    Align m_align;
    VerticalAlign m_vertical;
    Rectangle m_place; // where the child is
};
