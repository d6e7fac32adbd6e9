#pragma once
#include "display/node.h"
#include "poker/table_look.h"

// Shows an amount in the theme's large digits. They end at the origin, and their middle is at its height. When an amount
// appears, its digits drop into place one after the other. If an amount only changes, the new digits are there at once.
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
