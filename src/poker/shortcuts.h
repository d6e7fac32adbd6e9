#pragma once
#include "controls/control.h"
#include "core/resources.h"

// Shows the keys of the keyboard that play at the table, and what each does. The height follows from the width.
class Shortcuts final : public Control {
public:
    enum class Shape {
        Row, // small keys side by side, below a heading between two lines
        Square // larger ones, two by two
    };
    Shortcuts(Resources& resources, Shape shape)
        : m_resources(resources)
        , m_shape(shape)
    {
    }

private:
    void build() override { setTouchable(false); }
    void measure() override;
    float addHeading(); // returns its height
    void addRow(float top);
    void addSquare(float top);

    Resources& m_resources;
    Shape m_shape;
};
