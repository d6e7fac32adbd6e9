#pragma once
#include "display/text_format.h"
#include "poker/paylines.h"
#include "poker/paytable/bonus_digits.h"

class Label;

// Shows what one row pays for a bet. The text ends at the origin, and its middle is at the height of the origin. A bonus has
// its own colour and, where there is room, its own digits.
class Payout final : public Node {
public:
    Payout(const TableLook& look, const Paylines& paylines, const VPPayline& row, TextFormat format,
        std::optional<BonusDigits::Shape> digits = {})
        : m_look(look)
        , m_paylines(paylines)
        , m_row(row)
        , m_format(std::move(format))
        , m_digitShape(digits)
    {
    }
    void setBet(std::int64_t bet);
    float width() const override;

private:
    void build() override;

    const TableLook& m_look;
    const Paylines& m_paylines;
    const VPPayline& m_row;
    TextFormat m_format;
    std::optional<BonusDigits::Shape> m_digitShape; // empty: there is no room for the bonus's own digits
    Label* m_label = nullptr;
    BonusDigits* m_digits = nullptr; // null: the label also shows a bonus
};
