#pragma once
#include "kit/click_button.h"
#include "kit/text_box.h"
#include "poker/table_look.h"

// The button that offers to double what was won. It stands in place of the win.
class DoubleUpButton final : public ClickButton {
public:
    DoubleUpButton(const TableLook& look, float width)
        : ClickButton(look.resources)
        , m_look(look)
        , m_wantedWidth(width)
    {
    }
    void setAmount(std::int64_t hundredths); // what the player gets if he wins the double-up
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
    std::array<TextBox*, 2> m_lines{}; // these texts lie across the upper edge
    TextBox* m_amount = nullptr;
    std::optional<Lifetime> m_pulse; // the changing colour of the outline; it exists while the button is offered
};
