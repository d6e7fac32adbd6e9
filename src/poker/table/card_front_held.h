#pragma once
#include "kit/text_box.h"
#include "poker/table_look.h"

// The badge on a card that is held or chosen.
class CardFrontHeld final : public Node {
public:
    explicit CardFrontHeld(const TableLook& look)
        : m_look(look)
    {
    }
    void setText(std::string_view key);

private:
    void build() override;

    const TableLook& m_look;
    TextBox* m_text = nullptr;
};
