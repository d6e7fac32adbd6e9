#pragma once
#include "kit/click_button.h"
#include "poker/table_look.h"

// Leads to the table's options, in a page. Elsewhere the side menu does.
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
