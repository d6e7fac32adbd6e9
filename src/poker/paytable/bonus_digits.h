#pragma once
#include "display/node.h"
#include "poker/table_look.h"

// Shows an amount in the theme's large digits. The digits end at the origin, and their middle is at the height of the origin.
// When an amount appears, its digits drop into place one after the other. An amount that only changes is there at once.
class BonusDigits final : public Node {
public:
    enum class Shape { Wide, Narrow };
    BonusDigits(const TableLook& look, Shape shape)
        : m_look(look)
        , m_shape(shape)
    {
        setTouchable(false);
    }
    void setText(const std::string& text);
    float width() const override { return m_width; } // also while they drop

private:
    void drop();

    const TableLook& m_look;
    Shape m_shape;
    std::string m_text;
    float m_width = 0;
};
