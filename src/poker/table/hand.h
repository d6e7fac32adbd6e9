#pragma once
#include "core/log.h"
#include "core/loop.h"
#include "poker/table/card_holder.h"
#include "poker/table/hand_message.h"
#include <map>

inline constexpr EventType<> PILL_GONE{"pillGone"};

// The five cards on the table, and the pill over them that tells the result. It never judges a hand.
//
// Its events:
// - COMPLETE: the cards of the newest setHand or setDoubleUp have turned. It comes once and never inside the call, and not at all
//   if another call or reset() comes first.
// - CLOSE: the cards have been turned back by reset(). The hand also resets itself ten seconds after a loss, if the player wants
//   that.
// - HELD_CHANGE: the player has held, released or picked a card. This is done in hand_holding.cpp.
// - DEAL_OR_DRAW: he has tapped the pill. PILL_GONE: it has gone by itself.
class Hand final : public Node {
public:
    static constexpr int CARDS = 5;
    enum class Held { Released, Kept }; // Released: a deal. Kept: a draw, whose cards contain the held ones
    enum class Pays { No, Yes };

    Hand(const TableLook& look, float width);

    void setHand(std::vector<int> cards, Held held, Pays pays);
    void setDoubleUp(int dealer); // the dealer's card, and four to pick from
    // The picks are shown. `chosen` is a slot, 1 to 4; without a dealer's card (Card::NONE) it stays as it is.
    void setDoubleUp(int dealer, const std::vector<int>& others, Pays pays, int chosen);
    void reset(); // all face down
    void forceComplete(); // the cards of a deal or draw lie there at once

    void setMessageText(std::string text, PillType type = PillType::Win, std::string upperText = {}); // empty: no pill
    void setMessageSound(std::string name, Framed framed = Framed::No); // of the next text; empty: none
    void setPillInteractive(bool interactive) { m_message->setPillInteractive(interactive); }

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
    void skipNextCardBackSound() { m_soundsSingle = true; } // the next reset() sounds like single cards

    float width() const override { return m_width; }
    float height() const override; // of a card; the pill's upper text and the dealer's label stand outside

private:
    void build() override;
    void listenToPlayer();
    void addCommands();

    enum class Mode { Play, DoubleUp };
    void begin(Mode mode, Pays pays);
    void show(int slot, int card, int delay); // face up, with the next sound of a single card
    void turn(int slot, std::optional<int> card, int delay, std::string sound); // no card: face down
    void turned();
    bool isDoubleUp() const { return m_dealer->isVisible(); }
    int stagger() const; // milliseconds from card to card

    void touch(const TouchEvent& event);
    void press(char32_t key);
    void toggle(int slot);
    CardHolder* find(int slot) const { return slot >= 0 && slot < CARDS ? m_cards[std::size_t(slot)] : nullptr; }

    Logger m_log{"Hand"};
    const TableLook& m_look;
    float m_width;
    std::array<CardHolder*, CARDS> m_cards{};
    HandMessage* m_message = nullptr;
    Label* m_dealer = nullptr; // over the first card, in a double-up

    std::optional<Lifetime> m_turn; // of the newest call: what older ones have begun counts no more
    int m_turning = 0; // cards whose end is still to come, and one for the call itself
    int m_sounds = 0; // of single cards, since the call
    std::vector<int> m_dealt; // what forceComplete() shows, while a deal or draw turns
    Timer m_turnBack;
    bool m_turnsBack = false; // once the pill has gone: this hand lost, and the player wants it
    bool m_soundsSingle = false;

    bool m_isHoldable = false;
    std::map<int, int> m_fingers; // what each touch has toggled last; -1: nothing yet
};
