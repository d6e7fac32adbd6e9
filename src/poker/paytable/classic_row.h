#pragma once
#include "poker/paylines.h"
#include "poker/paytable/bet_columns.h"

class Payout;

// A hand's name, and what it pays for each of the three bets.
class ClassicRow final : public Node {
public:
    ClassicRow(const TableLook& look, const Paylines& paylines, const VPPayline& row, Size size)
        : m_look(look)
        , m_paylines(paylines)
        , m_row(row)
        , m_size(size)
    {
        setTouchable(false);
    }
    void setBets(const std::array<std::int64_t, BetColumns::COUNT>& bets);
    void setSelected(bool selected) { m_highlight->setVisible(selected); }

private:
    void build() override;
    void addName(float width);

    const TableLook& m_look;
    const Paylines& m_paylines;
    const VPPayline& m_row;
    Size m_size;
    Node* m_highlight = nullptr;
    std::array<Payout*, BetColumns::COUNT> m_payouts{};
};
