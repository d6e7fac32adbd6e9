#pragma once
#include "controls/control.h"
#include "poker/paytable/hand_grid.h"

// The values of VPConfig::paytableType. With THEME, the theme decides. The player cannot choose THEME again after he has chosen
// another value.
namespace PaytableChoice {
inline constexpr int THEME = 0, HANDS = 1, CLASSIC = 2;
constexpr int due(int choice, int theme) // HANDS or CLASSIC
{
    const bool isHands = choice == THEME ? theme != TableTheme::CLASSIC : choice == HANDS;
    return isHands ? HANDS : CLASSIC;
}
}

// Shows what the open game pays, in the style that the player has chosen or that belongs to the theme. The two classes below
// derive from it.
class Paytable : public Node {
public:
    // Highlights the row of this type of hand; -1: none. A style that shows hands shows `cards` there.
    void highlight(int handType, std::vector<int> cards = {});
    void setBet(std::int64_t bet); // a new bet also ends the highlight

    float width() const override { return m_size.width; }
    float height() const override { return m_size.height; } // the same in every style

protected:
    // The style stands in the middle between `top` and `bottom`. `classic` and `grid` are the greatest heights of the two
    // styles.
    struct Space {
        float top, bottom;
        float classic, grid;
        HandGrid::ShowCards showCards;
    };
    Paytable(const TableLook& look, const Paylines& paylines, std::int64_t bet, Size size, Space space);
    void build() override;

    const TableLook& m_look;
    const Size m_size;
    PaytableStyle* m_style = nullptr;

private:
    int choice() const { return PaytableChoice::due(m_look.choices().paytableType, m_look.theme()); }
    void restyle(); // called when the theme or the choice of the player has changed
    std::unique_ptr<PaytableStyle> makeStyle() const;

    const Paylines& m_paylines;
    const Space m_space;
    Node* m_place = nullptr; // holds the style, below all other children
    int m_choice = PaytableChoice::THEME; // whose style is shown
    std::int64_t m_bet;
    int m_handType = -1;
    std::vector<int> m_cards;
};

// The paytable above the cards, on tablets and in pages. It is as wide as usableWidth().
class InlinePaytable final : public Paytable {
public:
    InlinePaytable(const TableLook& look, const Paylines& paylines, std::int64_t bet);
    void setShown(bool shown); // use it in place of setVisible(): it also puts away the cards of a hand that was tapped
};

// The paytable in the drawer of a phone. It is as large as the stage, and the header lies over it. It raises CLOSE when the
// player wants to return to the game.
class PaytableScreen final : public Paytable {
public:
    PaytableScreen(const TableLook& look, const Paylines& paylines, std::int64_t bet, float headerHeight);

private:
    void build() override;
};
