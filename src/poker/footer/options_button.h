#pragma once
#include "kit/click_button.h"
#include "poker/table_look.h"

// The button that leads to the options of the table. Only a web page has it; elsewhere the side menu leads there.
class OptionsButton final : public ClickButton {
public:
    OptionsButton(const TableLook& look, Size size)
        : ClickButton(look.resources)
        , m_look(look)
        , m_wanted(size)
    {
    }

private:
    void build() override;

    const TableLook& m_look;
    Size m_wanted;
};
