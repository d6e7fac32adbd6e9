#pragma once
#include "poker/card.h"
#include "poker/table/card_image.h"
#include "poker/table/table_look.h"

// A card's face, composed from the theme's art.
class CardFront final : public CardImage {
public:
    enum class Shadow { No, Yes };
    explicit CardFront(const TableLook& look, Shadow shadow = Shadow::Yes)
        : m_look(look)
        , m_hasShadow(shadow == Shadow::Yes)
    {
    }
    void setCard(int id); // Card::NONE, and what is no card: an empty face
    int card() const { return m_card; }
    void setDimmed(bool dimmed); // the shadow lies over the card

private:
    void build() override;
    void compose();

    const TableLook& m_look;
    const bool m_hasShadow;
    int m_card = Card::NONE;
    bool m_isDimmed = false;
};
