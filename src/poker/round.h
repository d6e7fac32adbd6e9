#pragma once
#include "display/stage.h"
#include "kit/popup_queue.h"
#include "messages/poker/messages.h"
#include "poker/forced_cards.h"
#include "poker/kept_holds.h"
#include "poker/paylines.h"
#include "poker/table_look.h"

// The play at one open table: what the player may do next, what the server makes of it, and what is shown then. The server judges
// each hand; it also keeps one that is interrupted, so whenever this ends, nothing is lost. While a request is out the stage
// takes no touches. round.cpp has the presses and the server's answers, round_steps.cpp what is shown after each.
class Round final : public EventDispatcher {
public:
    // All three outlast it.
    Round(const TableLook& look, int gameId, const Paylines& paylines);

    // What the main button does.
    enum class Step { Deal, Draw, Collect, Reveal };

    // Cards to show. The table calls turned() as soon as they lie still. Slots are 0 to 4; of a double-up, 0 is the dealer's.
    struct Dealt {
        std::vector<int> hand;
        int handType; // already made by these cards; -1: none
        std::vector<int> held; // by the server, or before an interruption
        std::string_view sound; // once they have turned; empty: none
    };
    struct Drawn {
        std::vector<int> hand;
        int handType;
        std::int64_t won;
        std::optional<std::vector<int>> winningCards; // none: not known
        std::string sound; // of the result
    };
    struct DoubleUpDealt {
        int dealer;
        int picked; // before an interruption, to be held again once the cards have turned; 0: none
    };
    struct Decided {
        int dealer; // Card::NONE: the one that lies there
        std::vector<int> others; // at 1 to 4
        int picked;
        std::int64_t won;
        bool isPush;
        std::string_view sound;
    };
    static constexpr EventType<Dealt> DEALT{"dealt"};
    static constexpr EventType<Drawn> DRAWN{"drawn"};
    static constexpr EventType<DoubleUpDealt> DOUBLE_UP_DEALT{"doubleUpDealt"};
    static constexpr EventType<Decided> DECIDED{"decided"};
    static constexpr EventType<> HURRY{"hurry"}; // the player does not wait until the cards have turned
    static constexpr EventType<std::int64_t> RESTORED{"restored"}; // a hand goes on, with this bet

    // The win is in the balance. Whoever tells the player of new levels calls finish() after that.
    struct Collected {
        std::int64_t won;
        bool byItself; // the player has not asked for it
        bool isBigWin;
        MetaGameDataUpdate levels;
    };
    static constexpr EventType<Collected> COLLECTED{"collected"};
    enum class Cards { TurnBack, Stay };
    static constexpr EventType<Cards> RESET{"reset"}; // the next hand can be dealt

    static constexpr EventType<> CANNOT_PAY{"cannotPay"}; // the bet
    static constexpr EventType<> FAILED{"failed"}; // a request has. Whoever tells the player of it calls goOn() after that
    static constexpr EventType<> LEVELS{"levels"}; // the player may see how far he has come
    static constexpr EventType<> CHANGED{"changed"}; // after each event above: what the functions below tell may be new

    // The player's presses.
    void press(std::int64_t bet); // the main button
    void doubleUp();
    void hold(std::vector<int> slots); // all that are held now, or the one that is picked

    void turned();
    void wasRead(); // the result, which the table has taken away
    void finish();
    void goOn();

    // The open hand, before the table is shown; `ready` is called once it is known, or that it has ended. start() shows it.
    void restore(std::string hand, std::function<void()> ready);
    void start();
    // Collects what was won, or tells that the player has gone on playing; always between frames. At its end the table can go.
    void close(std::function<void(bool isClosed)> done);

    bool isWaiting() const { return m_touches != nullptr; } // for the server
    Step step() const;
    bool canPress() const { return m_state != State::Picking || m_picked > 0; } // the main button
    bool canHold() const { return m_state == State::Dealt || m_state == State::Picking; }
    bool canChangeBet() const { return m_state == State::Ready && !isWaiting(); }
    bool canLeave() const { return m_state == State::Ready || m_state >= State::Won; }
    bool canDoubleUp() const { return m_canDouble; }
    bool collectsItself() const { return m_byItself; } // the win that is shown
    bool isTurning() const { return m_state == State::Dealing || m_state == State::Drawing; } // a press hurries the cards
    std::int64_t win() const { return m_state == State::Drawing ? 0 : m_won; } // as it is shown
    std::int64_t stake() const { return m_state == State::Picking || m_state == State::Doubled ? m_stake : 0; } // of a double-up

private:
    enum class State { Ready, Dealing, Dealt, Drawing, Picking, Won, Doubled, Collected };

    template <class Request> void ask(Request request, void (Round::*answered)(const typename Request::Reply&));
    void missDoubleTap();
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
    void askForState();
    template <class Reply> void answerState(const Reply& reply);
    void failed(const Response& reply);

    bool isShown(const VPGameState& state) const;
    void show(const VPGameState& state);
    void showDealt(const std::vector<int>& hand, int handType, const std::optional<VPDealContext>& context);
    void showDrawn(const std::vector<int>& hand, int handType, std::int64_t won, std::optional<std::vector<int>> winningCards);
    void showDoubleUp(int dealer, int picked);
    void showDecided(Decided decided);
    std::string drawnSound(int handType) const;

    void enter(State state);
    void keepSecret();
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
    std::string m_hand; // its id while the server has it open
    std::vector<int> m_held;
    int m_picked = 0;
    // In hundredths:
    std::int64_t m_bet = 0; // of this hand
    std::int64_t m_won = 0; // what the player has won with it so far
    std::int64_t m_stake = 0; // what he has put on the last double-up
    int m_doubleUpWins = 0; // in a row
    bool m_isBigWin = false, m_canDouble = false, m_byItself = false;
    bool m_vibrates = false; // once the cards have turned

    std::unique_ptr<Stage::Hold> m_touches; // while a request is out
    std::unique_ptr<PopupQueue::Hold> m_popups; // until the player has seen his cards
    std::unique_ptr<PopupQueue::Hold> m_news; // until he has read that he has lost
    Timer m_doubleTap; // runs as long as a press may be the second tap of the last one
    bool m_isCollecting = false;
    bool m_wasRefused = false; // the last request about the open hand
    bool m_isUnclear = false; // the server must be asked how the hand stands, once the player has read that something is wrong
    std::optional<VPGameState> m_restored;
    std::function<void()> m_ready;
    std::function<void(bool)> m_closed;
    bool m_isLeaving = false;
};
