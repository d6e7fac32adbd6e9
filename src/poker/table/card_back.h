#pragma once
#include "poker/table/card_image.h"
#include "poker/table/table_look.h"

class CardBack final : public CardImage {
public:
    explicit CardBack(const TableLook& look)
        : m_look(look)
    {
    }
    Size cardSize() const { return m_cardSize; } // without the shadow
    void setDimmed(bool dimmed);

private:
    void build() override;
    void compose();

    const TableLook& m_look;
    Size m_cardSize;
    bool m_isDimmed = false;
};
