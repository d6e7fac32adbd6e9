#pragma once
#include "poker/card.h"
#include "poker/table/card_image.h"

// A card's face, composed from the theme's art.
class CardFront final : public CardImage {
public:
    enum class Shadow { No, Yes };
    explicit CardFront(const TableLook& look, Shadow shadow = Shadow::Yes)
        : CardImage(look)
        , m_hasShadow(shadow == Shadow::Yes)
    {
    }
    void setCard(int id); // Card::NONE or an unknown id: an empty face
    int card() const { return m_card; }

private:
    void compose() override;

    const bool m_hasShadow;
    int m_card = Card::NONE;
};
