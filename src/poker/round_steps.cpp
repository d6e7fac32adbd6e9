#include "core/app_events.h"
#include "core/numbers.h"
#include "model/model.h"
#include "poker/round.h"
#include "poker/table_sounds.h"

// Here the round shows a hand, after a reply or when the player comes back to it.

namespace {
constexpr int BIG_WIN = 10; // times the bet
constexpr int GRAND_ROWS = 5; // the top rows of the paytable
}

bool Round::isShown(const VPGameState& state) const
{
    const bool isDoubled = !state.doubleUpHand.empty(), isPicked = state.doubleUpSelectionId > 0;
    switch (m_now.state) {
    case State::Dealt:
        return !isDoubled && !state.complete && state.creditsWon < 0; // below 0: no cards were drawn yet
    case State::Picking:
        return isDoubled && !isPicked && !state.complete && state.creditsWon == m_hand.stake;
    case State::Won:
        return !isDoubled && !isPicked && state.creditsWon == m_hand.won;
    case State::Doubled:
        return isDoubled && isPicked && state.creditsWon == m_hand.won;
    default:
        return false;
    }
}

// Shows a hand in the state that the server has sent.
void Round::show(const VPGameState& state)
{
    if (isShown(state))
        return; // the player only has to try again
    m_hand.hasFailed = false; // What was refused had been carried out before: only that answer was lost.
    dispatch(RESTORED, m_hand.bet = state.bet);
    const auto won = m_hand.won = std::max<std::int64_t>(state.creditsWon, 0);
    const auto& cards = state.doubleUpHand;
    const int picked = state.doubleUpSelectionId;
    if (!cards.empty() && picked > 0) {
        const bool isPush = state.lastRoundWasPush.value_or(false);
        m_hand.stake
            = isPush ? won : std::max(state.bet, won / 2); // a win is twice its stake; after a loss, only the bet is known
        showDecided({.dealer = cards.front(),
            .others = {cards.begin() + 1, cards.end()},
            .picked = picked,
            .won = won,
            .isPush = isPush});
    } else if (!cards.empty() && !state.complete) {
        showDoubleUp(cards.front(), m_kept.pick(m_hand.id));
    } else if (!cards.empty() || state.hand.empty()) { // the hand is over, and there is no result to show
        endHand();
        reset();
    } else if (state.complete || state.creditsWon >= 0) {
        showDrawn(state.hand, state.handType, won, state.wins.empty() ? std::nullopt : std::optional(state.wins));
    } else {
        showDealt(state.hand, state.handType, state.casinoContext);
    }
}

void Round::showDealt(const std::vector<int>& hand, int handType, const std::optional<VPDealContext>& context)
{
    const auto byServer = context ? context->autoHeld : std::vector<int>{};
    const auto held = m_kept.held(m_hand.id).value_or(KeptHolds::validSlots(byServer));
    m_kept.keepHeld(m_hand.id, held);
    m_now = {.state = State::Dealing, .held = held};
    m_log.info("setHand, hand:{id}, type:{type}, bet:{bet}", {{"id", m_hand.id}, {"type", handType}, {"bet", m_hand.bet}});
    const bool isHint = handType >= 0 && !held.empty(); // a player for whom no cards are held gets no other hint either
    dispatch(DEALT, {hand, handType, held, isHint ? TableSound::WIN_ON_DEAL : std::string_view()});
}

void Round::showDrawn(const std::vector<int>& hand, int handType, std::int64_t won, std::optional<std::vector<int>> winningCards)
{
    m_hand.won = won;
    m_hand.isBigWin = won > 0 && won >= cappedProduct(BIG_WIN, m_hand.bet);
    m_kept.forget(m_hand.id);
    if (won < 1)
        endHand();
    m_now = {.state = State::Drawing, .vibrates = won > 0 && m_paylines.rowOf(handType) < GRAND_ROWS, .keptBack = keepBack()};
    m_log.info("setHand, hand:{id}, type:{type}, won:{won}", {{"id", m_hand.id}, {"type", handType}, {"won", won}});
    dispatch(DRAWN, {hand, handType, won, std::move(winningCards), drawnSound(handType)});
}

std::string Round::drawnSound(int handType) const
{
    if (handType >= 0)
        return TableSound::winSoundForRow(m_paylines.rowOf(handType), int(m_paylines.rows().size()));
    // The classic theme has a version of its own only of the short sound.
    const bool isShort = m_look.isTurbo() || m_look.theme() == TableTheme::CLASSIC;
    return std::string(isShort ? TableSound::PLAY_AGAIN_TURBO : TableSound::PLAY_AGAIN);
}

void Round::showDoubleUp(int dealer, int picked)
{
    m_hand.stake = std::exchange(m_hand.won, 0);
    m_now = {.state = State::Picking};
    m_log.info("setDoubleUpCards, stake:{stake}", {{"stake", m_hand.stake}});
    dispatch(DOUBLE_UP_DEALT, {dealer, picked});
}

void Round::showDecided(Decided decided)
{
    using namespace TableSound;
    constexpr std::string_view Wins[]{DOUBLE_UP_WIN_1, DOUBLE_UP_WIN_2, DOUBLE_UP_WIN_3};
    decided.won = std::max<std::int64_t>(decided.won, 0);
    decided.isPush = decided.isPush && decided.won > 0; // if the stake is not known, it is 0, and a loss looks like a push
    const bool hasWon = decided.won > 0;
    m_hand.won = decided.won;
    m_kept.forget(m_hand.id);
    if (!hasWon) {
        decided.sound = DOUBLE_UP_LOSE;
        endHand();
    } else if (decided.isPush) {
        decided.sound = PLAY_AGAIN_TURBO;
    } else {
        const auto wins = std::size_t(++m_hand.doubleUpWins);
        decided.sound = wins <= std::size(Wins) ? Wins[wins - 1] : DOUBLE_UP_BIG_WIN;
    }
    m_now = {.state = hasWon ? State::Doubled : State::Ready,
        .canDouble = hasWon && m_look.choices().doubleUpEnabled,
        .vibrates = hasWon && !decided.isPush,
        .keptBack = keepBack()};
    m_log.info("setDoubleUpCards, won:{won}", {{"won", decided.won}});
    dispatch(DECIDED, decided);
}

// Keeps popups and news back, since the player shall learn only from his cards how the hand has ended.
Round::KeptBack Round::keepBack()
{
    // A lost hand may have brought a new level already, but a win does so only when it is collected.
    return {m_resources.popups.hold(), m_hand.won < 1 ? m_resources.popups.holdNews() : nullptr};
}

// Ends all that keeps popups back.
void Round::letPopupsCome()
{
    m_now.keptBack = {};
    tellOfLevels();
    if (m_resources.popups.isHeld()) // by a balance that is still counted up
        dispatch(AppEvent::COMPLETE_CREDITS_ROLLUP);
}

void Round::tellOfLevels()
{
    if (!isWaiting() && !m_now.keptBack.popups)
        dispatch(LEVELS);
}

void Round::turned()
{
    m_log.debug("Cards flipped");
    m_now.keptBack.popups.reset();
    tellOfLevels();
    if (m_now.vibrates)
        dispatch(AppEvent::VIBRATE);
    if (!isTurning())
        return; // in a double-up, the state has changed before the cards turn
    m_now.state = m_now.state == State::Dealing ? State::Dealt : m_hand.won > 0 ? State::Won : State::Ready;
    m_now.canDouble = m_now.state == State::Won && m_look.choices().doubleUpEnabled;
    if (m_now.state == State::Won && !m_now.canDouble && !m_isLeaving)
        collect(Collecting::ByItself);
    if (m_hasComeBack)
        checkOpenHands();
    dispatch(CHANGED);
}

void Round::wasRead()
{
    m_now.keptBack.news.reset();
}

// The hand is over, and nothing can be won with it any more.
void Round::endHand()
{
    m_resources.model.catalogue.removeIncomplete(m_hand.id);
}

void Round::reset(Cards cards)
{
    m_log.info(cards == Cards::Stay ? "resetToGame: cards stay" : "resetToGame: cards turn back");
    if (cards == Cards::TurnBack)
        m_hand = {};
    m_now = {};
    dispatch(RESET, cards);
}
