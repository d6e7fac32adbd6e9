#pragma once
#include "kit/click_button.h"
#include "kit/text_box.h"
#include "poker/table_look.h"

// The main button. It shows what it does and, below that, the amount that it collects.
class DealCollectButton final : public ClickButton {
public:
    DealCollectButton(const TableLook& look, float width)
        : ClickButton(look.resources)
        , m_look(look)
        , m_wantedWidth(width)
    {
    }
    void show(std::string text, std::int64_t amount = 0); // hundredths; 0: nothing to collect

private:
    void build() override;
    void colour();

    const TableLook& m_look;
    float m_wantedWidth; // 0: the width of its picture
    TextBox *m_text = nullptr, *m_amount = nullptr;
};
