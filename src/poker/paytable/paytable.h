#pragma once
#include "controls/control.h"
#include "poker/paytable/hand_grid.h"

// What VPConfig::paytableType says. Nobody can choose THEME again once he has chosen another.
namespace PaytableChoice {
inline constexpr int THEME = 0, HANDS = 1, CLASSIC = 2;
constexpr int due(int choice, int theme) // HANDS or CLASSIC
{
    const bool isHands = choice == THEME ? theme != TableTheme::CLASSIC : choice == HANDS;
    return isHands ? HANDS : CLASSIC;
}
}

// What the open game pays, in the style that the player has chosen or that belongs to the theme. The two below are its forms.
class Paytable : public Node {
public:
    // The row of this type of hand; -1: none. `cards` are shown with it where the style shows hands.
    void highlight(int handType, std::vector<int> cards = {});
    void setBet(std::int64_t bet); // another one ends what is highlighted

    float width() const override { return m_size.width; }
    float height() const override { return m_size.height; } // the same in every style

protected:
    // Where the style stands in the middle, and how high it may become.
    struct Space {
        float top, bottom;
        float classic, grid;
        HandGrid::Hands hands;
    };
    Paytable(const TableLook& look, const Paylines& paylines, std::int64_t bet, Size size, Space space);
    void build() override;

    const TableLook& m_look;
    const Size m_size;
    PaytableStyle* m_style = nullptr;

private:
    void restyle(); // with a theme or a choice of the player's
    std::unique_ptr<PaytableStyle> makeStyle() const;

    const Paylines& m_paylines;
    const Space m_space;
    Node* m_place = nullptr; // of the style, below what else there is
    std::int64_t m_bet;
    int m_handType = -1;
    std::vector<int> m_cards;
};

// On the table, above the hand, as wide as what a wide stage leaves to the contents: for tablets and pages.
class InlinePaytable final : public Paytable {
public:
    InlinePaytable(const TableLook& look, const Paylines& paylines, std::int64_t bet);
    void setShown(bool shown); // use it in place of setVisible(): cards that are up go away with it
};

// A phone's drawer, as large as the stage; the header lies over it. Raises CLOSE when the player wants to return to the game.
class PaytableScreen final : public Paytable {
public:
    PaytableScreen(const TableLook& look, const Paylines& paylines, std::int64_t bet, float headerHeight);

private:
    void build() override;
};
