#include "poker/round.h"
#include "core/app_events.h"
#include "core/loop.h"
#include "link/transaction_handler.h"
#include "messages/engine/errors.h"
#include "model/model.h"
#include "platform/platform.h"
#include "poker/card.h"
#include "poker/table_sounds.h"
#include "poker/text_keys.h"

namespace {
// Whoever comes back to a lost link later no longer expects his press to put credits at stake.
std::int64_t pressCountsUntil(const Resources& resources)
{
    constexpr int Expected = 30'000; // milliseconds
    return resources.platform.loop().clock().uptime() + Expected;
}
}

Round::Round(const TableLook& look, int gameId, const Paylines& paylines)
    : m_look(look)
    , m_resources(look.resources)
    , m_gameId(gameId)
    , m_paylines(paylines)
    , m_forced(look.resources.console, look.wildCards)
    , m_kept(look.resources)
{
    // Every hand changes the levels. This event comes after all messages that arrived together have been read, so the round
    // knows by then whether the player must first see his cards.
    m_resources.model.player.on(AppEvent::PLAYER_CHANGE_LEVEL, m_lifetime, [this] { tellOfLevels(); });
    m_resources.model.player.on(AppEvent::PLAYER_RECONNECT, m_lifetime, [this] { m_hasComeBack = true; });
    m_resources.model.player.on(AppEvent::PLAYER_INCOMPLETE_GAMES, m_lifetime, [this] { checkOpenHands(); });
}

Round::Step Round::step() const
{
    switch (m_now.state) {
    case State::Ready:
    case State::Dealing:
        return Step::Deal;
    case State::Dealt:
    case State::Drawing:
        return Step::Draw;
    case State::Picking:
        return Step::Reveal;
    default:
        return Step::Collect;
    }
}

// The presses of the player

void Round::press(std::int64_t bet)
{
    if (isWaiting() || m_isLeaving)
        return; // console commands come even while touches are kept away
    if (isTurning())
        return dispatch(HURRY);
    static constexpr std::string_view Steps[]{"deal", "draw", "collect", "reveal"};
    m_log.info("onDealButtonClick, state:{state}", {{"state", Steps[int(step())]}});
    answerClose(false);
    if (m_now.state == State::Picking)
        return reveal();
    letPopupsCome();
    if (!m_resources.popups.isEmpty())
        return m_log.info("We have pop-ups to show, don't deal yet.");
    if (m_now.state == State::Ready)
        return deal(bet);
    if (m_now.state == State::Dealt)
        return draw();
    if (m_now.state == State::Collected)
        return;
    collect(Collecting::ByPress);
}

void Round::doubleUp()
{
    if (isWaiting() || m_isLeaving)
        return;
    if (isTurning())
        return dispatch(HURRY);
    if (!canDoubleUp())
        return;
    const auto dealt = [this](const VPDoubleUpDealResponse& reply) {
        if (succeeded(reply))
            showDoubleUp(reply.id, 0);
    };
    ask(VPDoubleUpDealRequest{m_hand.id, m_forced.useOnce()}, dealt, pressCountsUntil(m_resources));
}

void Round::hold(std::vector<int> slots)
{
    if (isWaiting() || !canHold())
        return;
    if (m_now.state == State::Dealt) {
        m_now.held = KeptHolds::validSlots(std::move(slots));
        return m_kept.keepHeld(m_hand.id, m_now.held);
    }
    m_now.picked = slots.size() == 1 ? slots.front() : 0;
    m_kept.keepPick(m_hand.id, m_now.picked);
    dispatch(CHANGED);
}

void Round::close(std::function<void(bool)> done)
{
    m_closing = std::move(done);
    if (m_now.collecting != Collecting::No)
        return; // finish() will call `done`
    if (step() == Step::Collect && !isWaiting() && !m_isLeaving)
        collect(Collecting::ByPress);
    else
        answerClose(true);
}

void Round::answerClose(bool isClosed)
{
    if (!m_closing)
        return;
    m_isLeaving = isClosed;
    m_resources.platform.loop().nextFrame(m_lifetime, [done = std::exchange(m_closing, nullptr), isClosed] { done(isClosed); });
}

// The requests to the server, and its answers

template <class Request, class Answered> void Round::ask(Request request, Answered answered, std::optional<std::int64_t> latest)
{
    constexpr int Patience = 500; // milliseconds
    m_wait = std::make_unique<Wait>();
    m_wait->touches = m_resources.stage.holdTouches();
    m_wait->news = canHold() ? m_resources.popups.holdNews() : nullptr;
    m_resources.platform.loop().after(Patience, m_wait->lifetime, [this] {
        m_wait->isLate = true;
        dispatch(CHANGED);
    });
    const auto hear = [this, answered](const typename Request::Reply& reply) {
        const auto news = std::move(m_wait->news); // until the cards keep them back
        m_wait.reset();
        answered(reply);
        dispatch(CHANGED);
    };
    m_resources.server.send(std::move(request), m_lifetime, hear, latest);
}

void Round::start(std::function<void()> appear)
{
    findHand([this, appear = std::move(appear)](const VPGameStateResponse& found) {
        appear();
        if (found.isSuccess)
            show(found);
        dispatch(CHANGED);
    });
}

void Round::deal(std::int64_t bet)
{
    findHand([this, bet, latest = pressCountsUntil(m_resources)](const VPGameStateResponse& found) {
        if (found.errodCode != ServerError::GameNotInProgress)
            return showFound(found);
        const auto answered = [this, bet](const VPDealResponse& reply) { answerDeal(reply, bet); };
        ask(VPDealRequest{m_gameId, bet, m_forced.useOnce()}, answered, latest);
    });
    dispatch(CHANGED); // locks the bet: the new, lower balance comes before the answer, and could lower the bet, too
}

void Round::answerDeal(const VPDealResponse& reply, std::int64_t bet)
{
    if (reply.errodCode == ServerError::InsufficientCredits)
        return dispatch(CANNOT_PAY);
    if (!reply.isSuccess) {
        reset();
        // The server may have dealt all the same, and may keep that hand for the session before a long loss of the link.
        return findHand([this](const VPGameStateResponse& found) {
            const bool isKept = !m_hand.id.empty() && !m_hand.isElsewhere;
            showFound(found, isKept);
        });
    }
    if (auto* game = m_resources.model.catalogue.byId(m_gameId); game && game->playerContext)
        game->playerContext->isNew = false;
    m_hand = {.id = reply.gameInstanceId, .bet = bet};
    showDealt(reply.hand, reply.handType, reply.casinoContext);
}

// Shows the hand that was found in place of a new one. If there is nothing to show, the player reads whether a hand waits.
void Round::showFound(const VPGameStateResponse& found, bool isKept)
{
    const bool waits = isKept || listedHand();
    const auto failure = waits ? GeneralPokerMessage::TRANSACTION_ERROR : GeneralPokerMessage::NOT_DEALT;
    found.isSuccess ? show(found) : dispatch(FAILED, failure);
}

void Round::draw()
{
    ask(VPDrawRequest{.gameInstanceId = m_hand.id,
            .hold = m_now.held,
            .gaffe = m_forced.useOnce(),
            .casinoContext = VPDrawData{m_look.theme()}},
        [this](const VPDrawResponse& reply) {
            if (succeeded(reply))
                showDrawn(reply.hand, reply.handType, reply.creditsWon, reply.winningCards);
        });
}

void Round::reveal()
{
    if (m_now.picked < 1)
        return;
    ask(VPDoubleUpSelectRequest{m_hand.id, m_now.picked}, [this](const VPDoubleUpSelectResponse& reply) {
        if (succeeded(reply))
            showDecided({.dealer = Card::NONE,
                .others = reply.hand,
                .picked = m_now.picked,
                .won = reply.creditsWon,
                .isPush = reply.creditsWon == m_hand.stake});
    });
}

void Round::collect(Collecting how)
{
    m_now.collecting = how;
    dispatch(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND, std::string(TableSound::WIN_ROLLUP));
    ask(VPCompleteGameRequest{m_hand.id}, [this](const VPCompleteGameResponse& reply) { answerCollect(reply); });
}

void Round::answerCollect(const VPCompleteGameResponse& reply)
{
    if (!reply.isSuccess) {
        m_now.collecting = Collecting::No; // from now on, the player collects the win himself
        dispatch(AppEvent::ASSIGN_NEXT_ROLLUP_SOUND); // takes the sound back, since no win comes into the balance
        // The hand is over, or another device plays it. If it is still open, the next table goes on with it.
        if (m_closing && reply.errodCode == ServerError::GameNotInProgress)
            return answerClose(true);
    }
    if (!succeeded(reply))
        return;
    m_now.state = State::Collected;
    if (!collectsItself())
        m_hand.won = 0; // otherwise the win stays visible, with the cards
    m_resources.model.player.dispatch(AppEvent::PLAYER_CHANGE_LEVEL); // shows a new level before a popup tells of it
    dispatch(COLLECTED,
        {std::max<std::int64_t>(reply.creditsWon, 0), m_hand.isBigWin, reply.casinoContext.value_or(MetaGameDataUpdate{})});
}

void Round::finish()
{
    if (m_now.state != State::Collected)
        return;
    reset(collectsItself() || m_closing ? Cards::Stay : Cards::TurnBack); // a player who leaves would only hear them turn
    dispatch(CHANGED);
    answerClose(true);
}

// The hand that the server keeps open

// Returns this hand as the server has listed it. Null: it is over, another session of the player does not give it, or the list is
// being asked for.
const GameInstance* Round::listedHand() const
{
    auto* const game = m_resources.model.catalogue.byId(m_gameId);
    return game ? game->incompleteById(m_hand.id) : nullptr;
}

// Goes on when it is known which hands are open, and who plays them.
void Round::whenListed(std::function<void(bool isListed)> then)
{
    if (m_resources.model.catalogue.areHandsListed())
        return then(true);
    ask(VPListGamesRequest{.complete = false},
        [this, then = std::move(then)](const VPListGamesResponse&) { then(m_resources.model.catalogue.areHandsListed()); });
}

// Looks for a hand of this game that is open: one that was left, here or on another device, or whose deal was never answered.
// The answer is its state, or GameNotInProgress if there is none. Nobody bets before that, since his cards may wait.
void Round::findHand(std::function<void(const VPGameStateResponse&)> answered)
{
    whenListed([this, answered = std::move(answered)](bool isListed) {
        if (!isListed)
            return answered({});
        const auto* game = m_resources.model.catalogue.byId(m_gameId);
        if (!game || game->incomplete().empty())
            return answered({{.errodCode = ServerError::GameNotInProgress}, {}});
        m_hand = {.id = game->incomplete().front().gameInstanceId};
        askForState([this, answered](const VPGameStateResponse& reply) {
            if (reply.errodCode == ServerError::GameNotInProgress)
                endHand();
            listedHand() ? answered(reply) : findHand(answered);
        });
    });
}

// A hand that this game session does not play must be taken over. If another session keeps it, it is forgotten until the server
// tells that it is free. After any other fault, the hand still waits.
void Round::askForState(std::function<void(const VPGameStateResponse&)> answered)
{
    const auto* listed = listedHand();
    if (!listed || listed->session == m_resources.model.player.session)
        return ask(VPGameStateRequest{m_hand.id}, std::move(answered));
    // The server may still keep it for the session that this device had before a long loss of the link.
    const bool isElsewhere = !listed->session.empty() && listed->session != m_resources.model.player.earlierSession;
    ask(VPResumeGameRequest{m_hand.id}, [this, isElsewhere, answered = std::move(answered)](const VPResumeGameResponse& reply) {
        if (isElsewhere ? reply.isRefused() : reply.errodCode == ServerError::SessionStillActive) {
            m_hand.isElsewhere = isElsewhere;
            endHand();
        }
        answered(reply);
    });
}

// After a failure, and after a new login

// Checks the answer to a request about the open hand. A failure does not lose the hand: the server is asked for its state, and
// the player goes on from there. Usually he first reads that something is wrong, and goOn() asks after that. If the hand has
// only gone on elsewhere, or the request was given up after a long loss of the link, the server is asked at once, and the player
// reads nothing. Two failures in a row end that.
bool Round::succeeded(const Response& reply)
{
    const bool hadFailed = std::exchange(m_hand.hasFailed, !reply.isSuccess);
    if (reply.isSuccess)
        return true;
    if (hadFailed) {
        giveUp(reply);
    } else if (reply.errodCode == ServerError::GameNotInProgress || m_hasComeBack) {
        goOn();
        // A lost answer does not count for the next time, unless the player wants to leave: that must come to an end.
        m_hand.hasFailed = reply.isRefused() || m_closing;
    } else {
        dispatch(FAILED, GeneralPokerMessage::TRANSACTION_ERROR);
        answerClose(false);
    }
    return false;
}

void Round::goOn()
{
    if (!m_hand.hasFailed || isWaiting() || isTurning())
        return; // the table has begun anew, or the player has gone on already
    const auto answered = [this](const VPGameStateResponse& reply) {
        const bool isCollected = reply.errodCode == ServerError::GameNotInProgress || (reply.complete && reply.creditsWon > 0);
        if (isCollected && step() == Step::Collect)
            return wasCollected();
        reply.isSuccess ? show(reply) : giveUp(reply);
        if (m_closing) // the player still wants to leave, and gets his win first
            close(std::exchange(m_closing, nullptr));
    };
    whenListed([this, answered](bool isListed) { isListed ? askForState(answered) : answered({}); });
}

// The player has his win: only the answer was lost, or was a failure.
void Round::wasCollected()
{
    endHand();
    reset();
    if (!m_hasComeBack)
        m_resources.server.dispatch(TransactionHandler::DOUBTED); // a new login brings the balance
    answerClose(true);
}

// A win stays on the table, to be collected later. Any other hand goes, since the player could not leave it. If he does not play
// it on another device, DEAL brings it back.
void Round::giveUp(const Response& reply)
{
    const bool isOver = reply.errodCode == ServerError::GameNotInProgress;
    m_hand.hasFailed = false;
    if (isOver)
        endHand();
    const bool isGone = isOver || m_hand.isElsewhere;
    if (!listedHand() || !canLeave())
        reset();
    dispatch(FAILED, isGone ? GeneralPokerMessage::HAND_GONE : GeneralPokerMessage::TRANSACTION_ERROR);
    answerClose(true);
}

// After a login, the list of open hands tells what the player has done on another device.
void Round::checkOpenHands()
{
    const auto* game = m_resources.model.catalogue.byId(m_gameId);
    if (!game || !m_resources.model.catalogue.areHandsListed() || isWaiting() || isTurning() || m_isLeaving)
        return;
    const auto& session = m_resources.model.player.session;
    const bool isHere = listedHand() && listedHand()->session == session;
    const bool isOpen = canHold() || m_now.state == State::Won || m_now.state == State::Doubled;
    if (std::exchange(m_hasComeBack, false) && isOpen && !isHere)
        return askForState([this](const VPGameStateResponse& reply) { reply.isSuccess ? show(reply) : giveUp(reply); });
    // A hand of this session comes back at once, for example if the answer to its deal was lost. Any other was left on another
    // device. It waits until the player presses DEAL, since he may go on there.
    if (canChangeBet() && !game->incomplete().empty() && game->incomplete().front().session == session)
        start([] {});
}
