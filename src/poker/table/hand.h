#pragma once
#include "poker/table/hand_message.h"
#include <array>

// The five cards on the table, and the pill over them that tells the result. It never judges a hand.
//
// Events: COMPLETE once the cards of the newest setHand or setDoubleUp have turned; exactly once, never inside the call, and
// not at all if another call or reset() comes first. CLOSE by reset(), also when the hand resets itself: ten seconds after
// a loss, if the player wants that. HELD_CHANGE when the player holds, releases or picks a card. DEAL_OR_DRAW when he taps the
// pill. Listeners are best bound to a Lifetime of the step they belong to; removeListeners() would make the hand deaf.
class Hand final : public Node {
public:
    static constexpr int CARDS = 5;
    enum class Held { Released, Kept }; // Released: a deal. Kept: a draw, whose cards contain the held ones
    enum class Pays { No, Yes };

    Hand(const TableLook& look, float width);

    void setHand(std::vector<int> cards, Held held, Pays pays);
    void setDoubleUp(int dealer); // the dealer's card, and four to pick from
    // The picks are shown. `chosen` is a slot, 1 to 4; without a dealer's card (Card::NONE) it stays as it is.
    void setDoubleUp(int dealer, std::vector<int> others, Pays pays, int chosen);
    void reset(); // all face down
    void forceComplete(); // the cards of a deal or draw lie there at once

    void setMessageText(std::string text, PillType type = PillType::Win, std::string upperText = {}); // empty: no pill
    enum class Framed { No, Yes }; // by the sounds of a pill that comes and goes
    void setMessageSound(std::string name, Framed framed = Framed::No); // of the next text; empty: none
    void setPillInteractive(bool interactive);

    // Slots are 0 to 4; others are passed over.
    void unDimAndUnHighlightAll();
    void setCardBackDimmed(int slot, bool dimmed);
    void setCardFrontDimmed(int slot, bool dimmed);
    void setCardHighlighted(int slot, bool highlighted);
    std::vector<int> heldCardIndices() const; // slots
    std::vector<int> cardIds() const; // of all slots
    std::vector<int> highlightedIds() const;

    void setHoldable(bool holdable); // by the player
    void setAutoHoldIndices(const std::vector<int>& slots); // held as if he had; raises nothing
    void setHeldInFront(bool inFront); // the badge is seen on a card's back, too
    void setHeldButtonLocale(std::string_view key); // the badge's text
    void skipNextCardBackSound(); // the next reset() sounds like single cards

    float height() const override; // of a card; the pill's upper text and the dealer's label stand outside
};
