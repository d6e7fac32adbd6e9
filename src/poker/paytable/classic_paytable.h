#pragma once
#include "poker/paylines.h"
#include "poker/paytable/paytable_style.h"
#include "poker/table_look.h"

class BetColumns;
class ClassicRow;

// Shows a row for each hand, with what it pays for three bets.
class ClassicPaytable final : public PaytableStyle {
public:
    ClassicPaytable(const TableLook& look, const Paylines& paylines, float mostHeight);
    void highlight(int handType, const std::vector<int>& cards, Highlight kind) override;
    void setBet(std::int64_t bet) override;
    float height() const override;
    float distanceBelowMiddle() const override;

private:
    void build() override;

    const TableLook& m_look;
    const Paylines& m_paylines;
    const float m_rowHeight;
    BetColumns* m_columns = nullptr;
    std::vector<ClassicRow*> m_rows; // in the order of m_paylines
};
