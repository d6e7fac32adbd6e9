#pragma once
#include "poker/paylines.h"
#include "poker/paytable/paytable_style.h"
#include "poker/paytable/sample_hand.h"

class Cell;
class Payout;
class TextBox;

// One hand in the grid: a label with its name and payout, and cards above the label. The cards are always visible, or they come
// up for a while when the label is tapped, and stay up for a hand that has won. The origin is that of the label.
class HandEntry final : public Node {
public:
    struct Shape {
        float width, cardsHeight; // the height of what is visible of the cards
        int columns; // the number of columns in the grid; with more columns there is less room
        bool alwaysShowsCards;
    };
    HandEntry(const TableLook& look, const Paylines& paylines, const VPPayline& row, Shape shape);
    static float labelHeight(const Resources& resources) { return resources.pick(50.f, 50.f, 40.f); }

    void select(const std::vector<int>& cards, PaytableStyle::Highlight kind); // no cards: the row's example is shown
    void deselect();
    void setBet(std::int64_t bet);
    void clearCards(); // takes away cards that have come up; those that are always visible stay

private:
    void build() override;
    std::string name() const;
    void tap();
    void setCards(std::vector<int> cards);

    const TableLook& m_look;
    const Paylines& m_paylines;
    const VPPayline& m_row;
    const Shape m_shape;
    std::vector<int> m_sample, m_cards; // `m_sample` is the example of the row, `m_cards` what is shown now
    SampleHand* m_hand = nullptr;
    Cell* m_label = nullptr;
    TextBox* m_name = nullptr;
    Payout* m_payout = nullptr;
};
