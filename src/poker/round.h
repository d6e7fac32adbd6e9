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
        bool isBigWin;
        MetaGameDataUpdate levels;
    };
    static constexpr EventType<Collected> COLLECTED{"collected"};
    enum class Cards { TurnBack, Stay };
    static constexpr EventType<Cards> RESET{"reset"}; // the next hand can be dealt

    static constexpr EventType<> CANNOT_PAY{"cannotPay"}; // the balance does not cover the bet
    // A request has failed. The listener shows the player this text, and calls goOn() after that.
    static constexpr EventType<std::string_view> FAILED{"failed"};
    static constexpr EventType<> LEVELS{"levels"}; // the present levels may be shown
    // The functions below may return something new.
    static constexpr EventType<> CHANGED{"changed"};

    // The player's presses.
    void press(std::int64_t bet); // the main button
    void doubleUp();
    void hold(std::vector<int> slots); // all cards that are held now, or the one that is picked

    void turned();
    void wasRead(); // the message with the result has gone
    void finish();
    void goOn();

    // Finds out whether a hand of this game is open, has the table appear, perhaps at once, and goes on with that hand.
    void start(std::function<void()> appear);
    // Collects what was won, and calls `done` between two frames. True: the table can be removed. False: the player has gone on
    // playing.
    void close(std::function<void(bool isClosed)> done);

    bool isWaiting() const { return m_wait != nullptr; } // a request is under way
    Step step() const;
    // Whether the main button can be pressed. While an answer is late, the dull button tells the player that the game waits.
    bool canPress() const { return !(m_wait && m_wait->isLate) && (m_now.state != State::Picking || m_now.picked > 0); }
    bool canHold() const { return m_now.state == State::Dealt || m_now.state == State::Picking; }
    bool canChangeBet() const { return m_now.state == State::Ready && !isWaiting(); }
    bool canLeave() const { return m_now.state == State::Ready || m_now.state >= State::Won; }
    bool canDoubleUp() const { return m_now.canDouble && m_now.state != State::Collected; }
    // The win that is shown is collected without a press.
    bool collectsItself() const { return m_now.collecting == Collecting::ByItself; }
    // The cards of a deal or draw still turn, and a press lets them lie there at once. It is never true in a double-up.
    bool isTurning() const { return m_now.state == State::Dealing || m_now.state == State::Drawing; }
    std::int64_t win() const { return m_now.state == State::Drawing ? 0 : m_hand.won; } // the amount that the table shows
    // The stake of a double-up.
    std::int64_t stake() const { return m_now.state == State::Picking || m_now.state == State::Doubled ? m_hand.stake : 0; }

private:
    // A hand goes from Ready through Dealing, Dealt and Drawing to Won, and each double-up through Picking to Doubled, also if
    // nobody wins it. Then comes Collected, where popups may follow, and with finish() Ready again. A loss leads to Ready at
    // once. The player may leave the table in Ready, and in Won and all that stand behind it here.
    enum class State { Ready, Dealing, Dealt, Drawing, Picking, Won, Doubled, Collected };
    enum class Collecting { No, ByPress, ByItself };

    // The hand whose cards lie on the table: from its deal until they turn back, or until the next deal.
    struct DealtHand {
        std::string id; // also while the player looks at a hand that is over
        // In hundredths:
        std::int64_t bet = 0;
        std::int64_t won = 0; // so far
        std::int64_t stake = 0; // of the player in the last double-up

        int doubleUpWins = 0; // how many double-ups were won in a row
        bool isBigWin = false;
        bool hasFailed = false; // the last request about this hand has failed; see succeeded()
        bool isElsewhere = false; // another device plays it, and the server does not give it to this one
    };
    // Keeps popups back until the player has seen his cards, and news until he has read that he has lost.
    struct KeptBack {
        std::unique_ptr<PopupQueue::Hold> popups, news;
    };
    // What the player may do with the cards that have come last. It begins anew when other cards begin to turn, and when the next
    // hand can be dealt.
    struct Now {
        State state = State::Ready;
        std::vector<int> held; // the slots that the player holds for the draw
        int picked = 0; // the slot that he has picked in a double-up; 0: none
        bool canDouble = false; // the player may double what he has won
        Collecting collecting = Collecting::No; // from the request until finish(), unless the server refuses it
        bool vibrates = false; // the device vibrates when the cards have turned
        KeptBack keptBack;
    };
    // From a request until its answer.
    struct Wait {
        std::unique_ptr<Stage::Hold> touches; // keeps touches away
        std::unique_ptr<PopupQueue::Hold> news; // keeps back what a hand has brought, which may come before its last cards
        bool isLate = false;
        Lifetime lifetime;
    };

    // The request does not go out any more after the moment `latest`.
    template <class Request, class Answered>
    void ask(Request request, Answered answered, std::optional<std::int64_t> latest = {});
    void deal(std::int64_t bet);
    void answerDeal(const VPDealResponse& reply, std::int64_t bet);
    void showFound(const VPGameStateResponse& found, bool isKept = false);
    void draw();
    void reveal();
    void collect(Collecting how);
    void answerCollect(const VPCompleteGameResponse& reply);

    const GameInstance* listedHand() const;
    void whenListed(std::function<void(bool isListed)> then);
    void findHand(std::function<void(const VPGameStateResponse&)> answered);
    void askForState(std::function<void(const VPGameStateResponse&)> answered);

    bool succeeded(const Response& reply);
    void wasCollected();
    void giveUp(const Response& reply);
    void checkOpenHands();

    bool isShown(const VPGameState& state) const;
    void show(const VPGameState& state);
    void showDealt(const std::vector<int>& hand, int handType, const std::optional<VPDealContext>& context);
    void showDrawn(const std::vector<int>& hand, int handType, std::int64_t won, std::optional<std::vector<int>> winningCards);
    void showDoubleUp(int dealer, int picked);
    void showDecided(Decided decided);
    std::string drawnSound(int handType) const;

    KeptBack keepBack();
    void letPopupsCome();
    void tellOfLevels();
    void endHand();
    void reset(Cards cards = Cards::TurnBack);
    void answerClose(bool isClosed);

    Logger m_log{"PokerController"};
    Lifetime m_lifetime; // no reply is heard after it
    const TableLook& m_look;
    Resources& m_resources;
    const int m_gameId;
    const Paylines& m_paylines;
    ForcedCards m_forced;
    KeptHolds m_kept;

    DealtHand m_hand;
    Now m_now;
    std::unique_ptr<Wait> m_wait;
    std::function<void(bool)> m_closing; // the callback of close(), until it is called
    bool m_hasComeBack = false; // the player has logged in again, and checkOpenHands() has not looked at his hand yet
    bool m_isLeaving = false; // the table is removed within a frame, so presses no longer count
};
