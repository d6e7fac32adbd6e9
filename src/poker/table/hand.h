#pragma once
#include "core/log.h"
#include "poker/table/card_holder.h"
#include "poker/table/hand_message.h"
#include <map>

inline constexpr EventType<> PILL_GONE{"pillGone"};

// The five cards on the table, and the pill over them that tells the result. It never judges a hand.
//
// Its events:
// - COMPLETE: the cards of the newest setHand or setDoubleUp have turned. It comes once and never inside the call. It does not
//   come if another call or reset() comes first.
// - CLOSE: reset() has begun to turn the cards back. The hand also resets itself ten seconds after the pill of a loss has gone,
//   if the player has chosen that in the options.
// - HELD_CHANGE: the player has held, released or picked a card. This is done in hand_holding.cpp.
// - DEAL_OR_DRAW: the player has tapped the pill.
// - PILL_GONE: the pill has gone by itself.
class Hand final : public Node {
public:
    static constexpr int CARDS = 5;
    enum class Held { Released, Kept }; // Released: a deal. Kept: a draw, whose cards contain the held ones
    enum class Pays { No, Yes }; // No: the cards turn back by themselves after the pill, if the player wants that

    Hand(const TableLook& look, float width);

    void setHand(std::vector<int> cards, Held held, Pays pays);
    void setDoubleUp(int dealer); // the dealer's card, and four to pick from
    // Shows the cards from which the player has picked. `chosen` is the slot of his card, 1 to 4. If `dealer` is Card::NONE,
    // the card of the dealer stays as it is.
    void setDoubleUp(int dealer, const std::vector<int>& others, Pays pays, int chosen);
    void reset(); // turns all cards face down
    void forceComplete(); // lays the cards of a deal or draw at once

    void setMessageText(std::string text, PillType type = PillType::Win, std::string upperText = {}); // empty: no pill
    void setMessageSound(std::string name, PillSounds pillSounds = PillSounds::No); // the sound of the next text; empty: none
    void setPillInteractive(bool interactive) { m_message->setPillInteractive(interactive); }

    // Slots are 0 to 4; others are ignored.
    void unDimAndUnHighlightAll();
    void setCardBackDimmed(int slot, bool dimmed);
    void setCardFrontDimmed(int slot, bool dimmed);
    void setCardHighlighted(int slot, bool highlighted);
    std::vector<int> heldCardIndices() const; // slots
    std::vector<int> cardIds() const; // of all slots
    std::vector<int> highlightedIds() const;

    void setHoldable(bool holdable);
    void setAutoHoldIndices(const std::vector<int>& slots); // holds these cards for the player, with one sound and no event
    void setHeldInFront(bool inFront); // the badge is seen on a card's back, too
    void setHeldButtonLocale(std::string_view key); // `key` is that of a text
    void skipNextCardBackSound() { m_soundsSingle = true; } // the next reset() plays a sound for each card, not CARD_BACK

    float width() const override { return m_width; }
    float height() const override; // a card's height; the upper text of the pill and the label of the dealer stand outside

private:
    void build() override;
    void listenToPlayer();
    void addCommands();

    enum class Mode { Play, DoubleUp };
    void begin(Mode mode, bool mayTurnBack = false);
    void show(int slot, int card, int delay); // turns the card face up, with the next sound of a single card
    void turn(int slot, std::optional<int> card, int delay, std::string sound); // no card: face down
    // Turns this card and those right of it face down, with one sound for all. Each has its own if `sound` is empty, at turbo
    // speed, and in the classic theme.
    void turnDown(int first, std::string_view sound);
    void turned(); // called for each card that has turned, and once when all have been told to turn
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

    // From the moment that cards begin to turn until others do.
    struct Turn {
        Lifetime lifetime; // of all callbacks
        int waitsFor = 1; // how many calls of turned() are to come
        int sounds = 0; // how many single cards have been heard
        std::vector<int> dealt; // the cards of a deal or draw, for forceComplete()
        bool turnsBack = false; // some time after the pill has gone, since this hand has lost and the player wants that
    };
    std::unique_ptr<Turn> m_turn; // null: no cards have been laid yet
    bool m_soundsSingle = false; // see skipNextCardBackSound()

    bool m_isHoldable = false;
    struct Finger {
        int slot = -1; // which it has toggled last; -1: none yet
        std::vector<int> heldBefore; // slots
    };
    std::map<int, Finger> m_fingers;
};
