#pragma once
#include "kit/click_button.h"
#include "kit/text_box.h"
#include "poker/table_look.h"

// Offers to double what was won. It takes the place of the win.
class DoubleUpButton final : public ClickButton {
public:
    DoubleUpButton(const TableLook& look, float width)
        : ClickButton(look.resources)
        , m_look(look)
        , m_wantedWidth(width)
    {
    }
    void setAmount(std::int64_t hundredths); // that a won double-up pays
    void setOffered(bool offered);

private:
    void build() override;
    TextBox& addText(Rectangle place, float fontSize, VerticalAlign align, std::string text);
    void placeOutline();
    void colour();
    void pulse();

    const TableLook& m_look;
    float m_wantedWidth;
    SlicedImage* m_outline = nullptr;
    std::array<TextBox*, 2> m_lines{}; // across its upper edge
    TextBox* m_amount = nullptr;
    std::optional<Lifetime> m_pulse;
};
