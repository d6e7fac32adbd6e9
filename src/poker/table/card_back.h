#pragma once
#include "poker/table/card_image.h"

class CardBack final : public CardImage {
public:
    using CardImage::CardImage;
    Size cardSize() const { return m_cardSize; } // without the shadow

private:
    void compose() override;

    Size m_cardSize;
};
