#pragma once
#include "display/stage.h"
#include "kit/popup_queue.h"
#include "messages/poker/messages.h"
#include "poker/forced_cards.h"
#include "poker/kept_holds.h"
#include "poker/paylines.h"
#include "poker/table_look.h"

// Plays the game at one open table. It knows what the player may do next, asks the server, and raises events that say what to
// show. The server judges each hand, and keeps one that is interrupted, so nothing is lost when this object ends. While a
// request is under way, the stage takes no touches. round.cpp has the presses and the answers of the server, round_steps.cpp
// what is shown after each.
class Round final : public EventDispatcher {
public:
    // All of these must outlast the round.
    Round(const TableLook& look, int gameId, const Paylines& paylines);

    // What the main button does.
    enum class Step { Deal, Draw, Collect, Reveal };

    // These events bring cards to show. The table calls turned() when the cards have stopped turning. Slots are 0 to 4; in a
    // double-up, 0 is the card of the dealer.
    struct Dealt {
        std::vector<int> hand;
        int handType; // the hand that these cards make already; -1: none
        std::vector<int> held; // the slots that the server holds, or that the player held before an interruption
        std::string_view sound; // played when the cards have turned; empty: none
    };
    struct Drawn {
        std::vector<int> hand;
        int handType;
        std::int64_t won;
        std::optional<std::vector<int>> winningCards; // their ids, not their slots; empty: not known
        std::string sound; // of the result
    };
    struct DoubleUpDealt {
        int dealer;
        // The slot that the player picked before an interruption, and that is held again when the cards have turned; 0: none.
        int picked;
    };
    struct Decided {
        int dealer; // Card::NONE: the card that lies there stays
        std::vector<int> others; // the cards in slots 1 to 4
        int picked; // the slot that the player picked
        std::int64_t won;
        bool isPush; // neither side has won: the player keeps his stake
        std::string_view sound;
    };
    static constexpr EventType<Dealt> DEALT{"dealt"};
    static constexpr EventType<Drawn> DRAWN{"drawn"};
    static constexpr EventType<DoubleUpDealt> DOUBLE_UP_DEALT{"doubleUpDealt"};
    static constexpr EventType<Decided> DECIDED{"decided"};
    static constexpr EventType<> HURRY{"hurry"}; // the player has pressed while cards turn: they shall lie there at once
    static constexpr EventType<std::int64_t> RESTORED{"restored"}; // an interrupted hand goes on, with this bet

    // The server has added the win to the balance. The listener that tells the player of new levels calls finish() after that.
    struct Collected {
        std::int64_t won;
        bool byItself; // the win was collected without a press
        bool isBigWin;
        MetaGameDataUpdate levels;
    };
    static constexpr EventType<Collected> COLLECTED{"collected"};
    enum class Cards { TurnBack, Stay };
    static constexpr EventType<Cards> RESET{"reset"}; // the next hand can be dealt

    static constexpr EventType<> CANNOT_PAY{"cannotPay"}; // the balance does not cover the bet
    // A request has failed; the listener that tells the player of it calls goOn() after that.
    static constexpr EventType<> FAILED{"failed"};
    static constexpr EventType<> LEVELS{"levels"}; // the present levels may be shown
    // Raised after each event above, since the functions below may return something new.
    static constexpr EventType<> CHANGED{"changed"};

    // The player's presses.
    void press(std::int64_t bet); // the main button
    void doubleUp();
    void hold(std::vector<int> slots); // all cards that are held now, or the one that is picked

    void turned();
    void wasRead(); // the message with the result has gone
    void finish();
    void goOn();

    // Asks for the state of an open hand before the table is shown. `ready` is called after the answer, also after a failure.
    // Then start() shows the hand, if its state is known.
    void restore(std::string hand, std::function<void()> ready);
    void start();
    // Collects what was won, and calls `done` between two frames. True: the table can be removed. False: the player has gone on
    // playing.
    void close(std::function<void(bool isClosed)> done);

    bool isWaiting() const { return m_touches != nullptr; } // a request is under way
    Step step() const;
    // Whether the main button can be pressed. While an answer is late, the dull button tells the player that the game waits.
    bool canPress() const { return !isLate() && (m_state != State::Picking || m_picked > 0); }
    bool canHold() const { return m_state == State::Dealt || m_state == State::Picking; }
    bool canChangeBet() const { return m_state == State::Ready && !isWaiting(); }
    bool canLeave() const { return m_state == State::Ready || m_state >= State::Won; }
    bool canDoubleUp() const { return m_canDouble; }
    bool collectsItself() const { return m_collectsItself; } // the win that is shown is collected without a press
    // A press lets the cards lie there at once.
    bool isTurning() const { return m_state == State::Dealing || m_state == State::Drawing; }
    std::int64_t win() const { return m_state == State::Drawing ? 0 : m_won; } // the amount that the table shows
    // The stake of a double-up.
    std::int64_t stake() const { return m_state == State::Picking || m_state == State::Doubled ? m_stake : 0; }

private:
    // Won: the draw has won. Doubled: a double-up was won, or nobody won it. Collected: popups may follow, until finish().
    enum class State { Ready, Dealing, Dealt, Drawing, Picking, Won, Doubled, Collected };

    template <class Request> void ask(Request request, void (Round::*answered)(const typename Request::Reply&));
    bool isLate() const { return isWaiting() && !m_patience.isRunning(); }
    void ignoreSecondTap();
    void deal(std::int64_t bet);
    void draw();
    void reveal();
    void collect();
    void answerDeal(const VPDealResponse& reply);
    void answerDraw(const VPDrawResponse& reply);
    void answerDoubleUp(const VPDoubleUpDealResponse& reply);
    void answerReveal(const VPDoubleUpSelectResponse& reply);
    void answerCollect(const VPCompleteGameResponse& reply);
    bool succeeded(const Response& reply);
    void tellOfLevels();
    void askForState(void (Round::*answered)(const VPGameStateResponse&));
    void answerState(const VPGameStateResponse& reply);
    void answerRestored(const VPGameStateResponse& reply);
    void failed(const Response& reply);

    bool isShown(const VPGameState& state) const;
    void show(const VPGameState& state);
    void showDealt(const std::vector<int>& hand, int handType, const std::optional<VPDealContext>& context);
    void showDrawn(const std::vector<int>& hand, int handType, std::int64_t won, std::optional<std::vector<int>> winningCards);
    void showDoubleUp(int dealer, int picked);
    void showDecided(Decided decided);
    std::string drawnSound(int handType) const;

    void enter(State state);
    void holdPopups();
    void endHand();
    void reset(Cards cards = Cards::TurnBack);
    bool finishCounts();
    void answerClose(bool isClosed);

    Logger m_log{"PokerController"};
    Lifetime m_lifetime; // no reply is heard after it
    const TableLook& m_look;
    Resources& m_resources;
    const int m_gameId;
    const Paylines& m_paylines;
    ForcedCards m_forced;
    KeptHolds m_kept;

    State m_state = State::Ready;
    std::string m_hand; // the id of the hand while the server has it open; otherwise empty
    std::vector<int> m_held;
    int m_picked = 0;
    // In hundredths:
    std::int64_t m_bet = 0; // of this hand
    std::int64_t m_won = 0; // what the player has won in this hand so far
    std::int64_t m_stake = 0; // the player's stake in the last double-up
    int m_doubleUpWins = 0; // how many double-ups were won in a row
    bool m_isBigWin = false, m_canDouble = false, m_collectsItself = false;
    bool m_vibrates = false; // the device vibrates when the cards have turned

    std::unique_ptr<Stage::Hold> m_touches; // keeps touches away while a request is under way
    Timer m_patience; // runs from a request until the answer is late
    std::unique_ptr<PopupQueue::Hold> m_popups; // keeps popups back until the player has seen his cards
    std::unique_ptr<PopupQueue::Hold> m_news; // keeps news back until the player has read that he has lost
    Timer m_doubleTap; // runs as long as a press may be the second tap of the last one
    bool m_isCollecting = false; // the server has not yet answered collect()
    bool m_wasRefused = false; // the server has refused the last request about the open hand
    // The server must be asked for the state of the hand, after the player has read that something is wrong.
    bool m_isUnclear = false;
    std::optional<VPGameState> m_restored; // what start() shows
    std::function<void()> m_ready; // the callback of restore()
    std::function<void(bool)> m_closed; // the callback of close()
    bool m_isLeaving = false; // the table is removed within a frame, so presses no longer count
};
