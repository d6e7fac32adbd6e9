#pragma once
#include "display/node.h"
#include "poker/table_look.h"

// An amount in the theme's large digits, which end at the origin and are centred on it. They drop into place one after the
// other when it comes; another amount takes its place at once.
class BonusDigits final : public Node {
public:
    enum class Shape { Wide, Narrow };
    BonusDigits(const TableLook& look, Shape shape)
        : m_look(look)
        , m_shape(shape)
    {
        setTouchable(false);
    }
    void setText(const std::string& text); // empty: none
    float width() const override { return m_width; } // also while they drop

private:
    void drop();

    const TableLook& m_look;
    Shape m_shape;
    std::string m_text;
    float m_width = 0;
};
