#pragma once
#include "poker/paylines.h"
#include "poker/paytable/hand_entry.h"

// Shows all hands in a grid, each with its payout and with cards as an example.
class HandGrid final : public PaytableStyle {
public:
    enum class ShowCards { OnTap, Always };
    HandGrid(const TableLook& look, const Paylines& paylines, float height, ShowCards showCards)
        : m_look(look)
        , m_paylines(paylines)
        , m_height(height)
        , m_showCards(showCards)
    {
    }
    void highlight(int handType, const std::vector<int>& cards, Highlight kind) override;
    void setBet(std::int64_t bet) override;
    void clearCards() override;
    float height() const override { return m_height; }
    float distanceBelowMiddle() const override;

private:
    struct Grid {
        HandEntry::Shape entry;
        float left, top, stepX, stepY; // the place of the first label, and the steps from label to label
    };
    void build() override;
    Grid withCards(int hands) const;
    Grid withoutCards(int hands) const;

    const TableLook& m_look;
    const Paylines& m_paylines;
    const float m_height;
    const ShowCards m_showCards;
    std::vector<HandEntry*> m_entries; // in the order of m_paylines
};
