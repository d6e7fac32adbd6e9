#pragma once
#include "kit/click_button.h"

// A slanted tab of the ticker. Its picture reaches beyond it at both ends, so that neighbours fit into each other.
class TickerTab final : public ClickButton {
public:
    static constexpr float SLANT = 9;
    TickerTab(Resources& resources, float width)
        : ClickButton(resources)
        , m_width(width)
    {
    }
    void setWords(std::string text, float left = 0);
    void setSymbol(std::string_view art);

private:
    void build() override;
    Rectangle skinBox(Look look) const override;

    static constexpr float SIDE = 5; // the contents leave half of the slant free at each side
    float m_width;
};
