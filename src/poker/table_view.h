#pragma once
#include "poker/round.h"
#include "poker/table/hand.h"

class DoubleUpWords;
class Footer;
class Drawers;
class InlinePaytable;
class LevelRow;
class Paytable;

// All that is visible of an open table. It shows what the round says, and tells the round what the player has pressed.
class TableView final : public Node {
public:
    struct Place {
        int gameId;
        float headerHeight; // the felt lies under the header, too
    };
    TableView(const TableLook& look, const Paylines& paylines, Round& round, Place place)
        : m_look(look)
        , m_paylines(paylines)
        , m_round(round)
        , m_place(place)
    {
    }
    Node& winMeter() const;
    void setBetWithinBalance();
    void togglePaytable(); // only where the paytable is a drawer
    void stopMusic(); // until the next theme brings its own

private:
    void build() override;
    void addPaytable(Node& usable);
    void layOut(); // between header and footer
    void listenToRound();
    void pressMainButton();

    void showDealt(const Round::Dealt& dealt);
    void showDrawn(const Round::Drawn& drawn);
    void showResult(const Round::Drawn& drawn);
    void showDoubleUp(const Round::DoubleUpDealt& dealt);
    void showDecided(const Round::Decided& decided);
    void showResult(const Round::Decided& decided);
    void reset(Round::Cards cards);
    void refresh();

    // Makes the table ready for new cards: nothing that waits for older cards is called any more. `turned` is called when the
    // new cards have stopped turning.
    void begin(std::function<void()> turned);
    void setDoubleUp(bool isDoubleUp);

    const TableLook& m_look;
    const Paylines& m_paylines;
    Round& m_round;
    Place m_place;
    std::optional<Lifetime> m_turn; // of the newest cards; see begin()
    std::int64_t m_chosenBet = 0; // with which the player has pressed DEAL last
    std::int64_t m_betAfter = 0; // counts again after an older hand, which has come with its own bet; 0: none

    Drawers* m_drawers = nullptr; // on phones, with the paytable in the upper one
    Paytable* m_paytable = nullptr;
    InlinePaytable* m_inlinePaytable = nullptr; // the same one, if it is of this class
    Footer* m_footer = nullptr;
    Hand* m_hand = nullptr;
    LevelRow* m_levels = nullptr;
    DoubleUpWords* m_words = nullptr;
};
