#include "practice/game/hands.h"
#include "messages/casino/events.h"
#include "practice/game/hand_replies.h"
#include "practice/game/progress.h"
#include "practice/game/refusal.h"
#include "practice/game/themes.h"
#include "practice/rules/double_up.h"
#include "practice/rules/levels.h"
#include "practice/secrets.h"
#include <set>

namespace practice {
namespace {
constexpr Long KEPT_FOR = 3600 * 1000; // ms; each deal forgets hands that were closed before that
constexpr Long MOST_AT_STAKE = 1'000'000'000'000'000; // even doubled it is exact in clients that count in floating point
constexpr std::size_t HAND_SIZE = 5;

// Whether all belong to the deck, each at most once.
bool areCards(const Variant& variant, const std::vector<int>& cards)
{
    const auto deck = variant.deck();
    return std::set(cards.begin(), cards.end()).size() == cards.size() && std::all_of(cards.begin(), cards.end(), [&](int card) {
        return std::find(deck.begin(), deck.end(), card) != deck.end();
    });
}

const Variant& variantOf(int game)
{
    if (const auto* variant = findVariant(game))
        return *variant;
    throw Refusal{ServerError::InvalidGameId};
}

[[noreturn]] void refuseAtStage(const PlayedHand& hand)
{
    throw Refusal{hand.closedAt > 0 ? ServerError::GameNotInProgress : ServerError::InvalidGameState};
}

// Returns which positions are held. A position that is wrong or comes twice is refused.
std::array<bool, HAND_SIZE> heldPositions(const std::vector<int>& positions)
{
    std::array<bool, HAND_SIZE> held{};
    for (const int position : positions) {
        if (position < 0 || position >= static_cast<int>(HAND_SIZE) || held[static_cast<std::size_t>(position)])
            throw Refusal{ServerError::FailedToHoldCards};
        held[static_cast<std::size_t>(position)] = true;
    }
    return held;
}

// Replaces the cards that are not held. `forced` has a card for each position, or only for those that are not held. Where the
// hand has had the forced card already, the deck gives another.
void replace(PlayedHand& hand, const std::array<bool, HAND_SIZE>& held, const Shorts& forced)
{
    auto rest = hand.replacements;
    auto used = hand.cards;
    const auto isIn = [](const Shorts& cards, Card card) { return std::find(cards.begin(), cards.end(), card) != cards.end(); };
    for (std::size_t i = 0, next = 0; i < HAND_SIZE; ++i) {
        if (held[i])
            continue;
        const auto place = forced.size() == HAND_SIZE ? i : next++;
        const bool isForced = place < forced.size() && !isIn(used, forced[place]);
        hand.cards[i] = isForced ? forced[place] : rest.front();
        used.push_back(hand.cards[i]);
        rest.erase(std::remove(rest.begin(), rest.end(), hand.cards[i]), rest.end());
    }
}
}

// Whether no other session plays this hand. When a session has ended, its hands are free, and a closed hand only answers again.
bool Hands::mayPlay(const Session& session, const PlayedHand& hand)
{
    const auto* owner = m_casino.sessions.find(hand.session);
    return hand.closedAt > 0 || !owner || owner == &session;
}

// Returns the open hands that this session plays or may take, the oldest first.
std::vector<PlayedHand> Hands::openFor(const Session& session)
{
    auto hands = m_casino.data.all<PlayedHand>("user = ? AND closedAt = 0 ORDER BY rowid", session.user);
    std::erase_if(hands, [&](const PlayedHand& hand) { return !mayPlay(session, hand); });
    return hands;
}

// Returns the hand that the session names. If it is open, it belongs to this session from now on.
PlayedHand Hands::claim(Session& session, const std::string& id)
{
    auto hand = m_casino.data.one<PlayedHand>("id = ? AND user = ?", id, session.user);
    if (!hand || !mayPlay(session, *hand))
        throw Refusal{ServerError::GameNotInProgress};
    giveTo(session, *hand);
    return std::move(*hand);
}

void Hands::giveTo(Session& session, PlayedHand& hand)
{
    if (hand.session == session.key || hand.closedAt > 0)
        return;
    hand.session = session.key;
    m_casino.data.save(hand);
    m_casino.sessions.tellOthers(session, VpGameResumedEvent{hand.id, session.id});
}

const Strategy& Hands::strategy(const Variant& variant)
{
    return m_strategies.try_emplace(variant.id, variant).first->second;
}

// Returns the cards that a developer has chosen. In requests they are called "gaffe".
std::optional<Shorts> Hands::forcedCards(Session& session, const Variant& variant, const std::optional<std::vector<int>>& cards)
{
    if (!cards)
        return std::nullopt;
    m_casino.requireDeveloper(session.user, ServerError::InsufficientPermission);
    if (!areCards(variant, *cards) || cards->size() > HAND_SIZE)
        throw Refusal{ServerError::InvalidCard};
    return Shorts(cards->begin(), cards->end());
}

VPInitResponse Hands::init(Session& session, const VPInitRequest& request)
{
    const auto& variant = variantOf(request.gameId);
    const auto standing = m_casino.standing(session.user, variant.id);
    VPInitResponse reply;
    reply.bet = BONUS_BET; // from this bet on, the bonus is paid
    for (const auto& row : variant.paylines) {
        VPPayline payline{std::string(row.name), row.id, row.multiplier, row.bonusMultiplier > 0 ? row.bonusMultiplier : -1, {}};
        for (const Card card : row.sample)
            payline.sampleHand.push_back({.id = card});
        reply.paylines.push_back(std::move(payline));
    }
    reply.wildCards.assign(variant.wilds.begin(), variant.wilds.end());
    reply.casinoContext = GameInitContext{
        standing.experience, GAME_LEVELS.levelAt(standing.experience), m_friends.inGame(session.user, variant.id)};
    return reply;
}

VPListGamesResponse Hands::list(Session& session, const VPListGamesRequest&)
{
    VPListGamesResponse reply;
    for (const auto& hand : openFor(session))
        reply.gameList.push_back({hand.id, hand.game, hand.session == session.key ? session.id : ""});
    return reply;
}

VPGameState Hands::stateFor(Session& session, const std::string& id)
{
    const auto hand = claim(session, id);
    if (hand.isCollected())
        throw Refusal{ServerError::GameNotInProgress};
    return stateOf(variantOf(hand.game), hand);
}
VPGameStateResponse Hands::state(Session& session, const VPGameStateRequest& request)
{
    return {{}, stateFor(session, request.gameInstanceId)};
}
VPResumeGameResponse Hands::resume(Session& session, const VPResumeGameRequest& request)
{
    return {{}, stateFor(session, request.gameInstanceId)};
}

VPDealResponse Hands::deal(Session& session, const VPDealRequest& request)
{
    const auto& variant = variantOf(request.gameId);
    auto player = m_casino.player(session.user);
    const auto bets = betsAt(PLAYER_LEVELS.levelAt(player.experience));
    if (std::find(bets.begin(), bets.end(), request.bet) == bets.end())
        throw Refusal{ServerError::InvalidBet};
    const auto forced = forcedCards(session, variant, request.gaffe);
    if (forced && forced->size() != HAND_SIZE)
        throw Refusal{ServerError::InvalidCard};

    // If this deal has been carried out already, its reply was lost. The client subtracts the bet from its balance when the reply
    // comes, so an event first tells it the balance from before the bet.
    auto open = openFor(session);
    const auto dealt = std::find_if(open.rbegin(), open.rend(), [&](const PlayedHand& hand) {
        return hand.game == variant.id && hand.bet == request.bet && hand.stage == PlayedHand::Dealt;
    });
    if (dealt != open.rend()) {
        giveTo(session, *dealt);
        player.earn(request.bet);
        m_casino.sessions.tell(session, balanceEvent(player));
        m_casino.sessions.markReplyPlace();
        return dealReply(*dealt);
    }

    if (player.balance < request.bet)
        throw Refusal{ServerError::InsufficientCredits};
    player.balance -= request.bet;
    m_casino.data.save(player);
    m_casino.sessions.tellOthers(session, balanceEvent(player));
    const auto hand = newHand(session, variant, player, request.bet, forced);
    m_casino.data.save(hand);
    // Each deal forgets only some of the old hands, since others wait meanwhile.
    m_casino.data.run("DELETE FROM hands WHERE rowid IN "
                      "(SELECT rowid FROM hands WHERE user = ? AND closedAt BETWEEN 1 AND ? LIMIT 100)",
        session.user, m_casino.now() - KEPT_FOR);
    if (auto standing = m_casino.standing(session.user, variant.id); standing.isNew) {
        standing.isNew = false;
        m_casino.data.save(standing);
        m_casino.sessions.tellAll(session.user, VPGameNotNewEvent{variant.id});
    }
    return dealReply(hand);
}

PlayedHand Hands::newHand(
    Session& session, const Variant& variant, const PlayerRow& player, Long bet, std::optional<Shorts> forced)
{
    if (const auto next = m_casino.cardsForNextDeal.find(session.user); next != m_casino.cardsForNextDeal.end()) {
        if (!forced && areCards(variant, {next->second.begin(), next->second.end()}))
            forced = next->second;
        m_casino.cardsForNextDeal.erase(next);
    }
    const auto cards = m_casino.shuffler.deal(variant, 2 * HAND_SIZE, forced.value_or(Shorts{}));
    PlayedHand hand;
    hand.id = randomHex();
    hand.user = session.user;
    hand.game = variant.id;
    hand.bet = bet;
    hand.session = session.key;
    hand.cards.assign(cards.begin(), cards.begin() + HAND_SIZE);
    hand.replacements.assign(cards.begin() + HAND_SIZE, cards.end());
    if (const auto* payline = evaluate(variant, handOf(hand)))
        hand.payline = payline->id;
    if (const auto autoHold = static_cast<VPAutoHoldBehavior>(player.autoHold); autoHold != VPAutoHoldBehavior::None) {
        const auto aim = autoHold == VPAutoHoldBehavior::OptimalStrategy ? Strategy::Aim::Optimal : Strategy::Aim::Aggressive;
        hand.hasAutoHold = true;
        hand.autoHeld = strategy(variant).bestHold(handOf(hand), aim, bet >= BONUS_BET);
    }
    return hand;
}

VPDrawResponse Hands::draw(Session& session, const VPDrawRequest& request)
{
    auto hand = claim(session, request.gameInstanceId);
    const auto& variant = variantOf(hand.game);
    if (hand.stage == PlayedHand::Drawn && !hand.isCollected()) {
        tellOfLoss(session, hand);
        return drawReply(hand);
    }
    if (hand.stage != PlayedHand::Dealt)
        refuseAtStage(hand);

    const auto held = heldPositions(request.hold.value_or(std::vector<int>{}));
    replace(hand, held, forcedCards(session, variant, request.gaffe).value_or(Shorts{}));
    auto player = m_casino.player(session.user);
    if (request.casinoContext && owns(player, request.casinoContext->skin)) // each draw tells the theme in use
        player.theme = request.casinoContext->skin;

    const auto* payline = evaluate(variant, handOf(hand));
    hand.stage = PlayedHand::Drawn;
    hand.payline = payline ? payline->id : 0;
    if (!payline) {
        close(session, hand, player);
    } else {
        const bool isBonus = payline->bonusMultiplier > 0 && hand.bet >= BONUS_BET;
        hand.stands = hand.bet * (isBonus ? payline->bonusMultiplier : payline->multiplier);
        m_casino.data.save(hand);
        m_casino.data.save(player);
    }
    return drawReply(hand);
}

VPDoubleUpDealResponse Hands::doubleUp(Session& session, const VPDoubleUpDealRequest& request)
{
    auto hand = claim(session, request.gameInstanceId);
    const auto& variant = variantOf(hand.game);
    if (hand.closedAt > 0 || hand.stage == PlayedHand::Dealt)
        refuseAtStage(hand);
    if (hand.stage != PlayedHand::DoubleUpOpen) {
        if (hand.stands > MOST_AT_STAKE)
            throw Refusal{ServerError::StakingError};
        const auto forced = forcedCards(session, variant, request.gaffe);
        hand.doubleUp = m_casino.shuffler.deal(variant, HAND_SIZE, forced.value_or(Shorts{}));
        hand.stage = PlayedHand::DoubleUpOpen;
        hand.pick = 0;
        m_casino.data.save(hand);
    }
    VPDoubleUpDealResponse reply;
    reply.id = hand.doubleUp.front();
    return reply;
}

VPDoubleUpSelectResponse Hands::pick(Session& session, const VPDoubleUpSelectRequest& request)
{
    auto hand = claim(session, request.gameInstanceId);
    const auto& variant = variantOf(hand.game);
    if (request.id < 1 || request.id >= static_cast<int>(HAND_SIZE))
        throw Refusal{ServerError::FailedToHoldCards};
    if (hand.stage == PlayedHand::DoubleUpDecided && !hand.isCollected()) {
        tellOfLoss(session, hand);
        return pickReply(variant, hand);
    }
    if (hand.stage != PlayedHand::DoubleUpOpen)
        refuseAtStage(hand);

    hand.stage = PlayedHand::DoubleUpDecided;
    hand.pick = request.id;
    const int lead = leadOverDealer(variant, hand);
    if (lead < 0) {
        hand.stands = 0;
        auto player = m_casino.player(session.user);
        close(session, hand, player);
    } else {
        hand.stands *= lead > 0 ? 2 : 1;
        hand.doubleUpWins += lead > 0;
        m_casino.data.save(hand);
    }
    return pickReply(variant, hand);
}

VPCompleteGameResponse Hands::collect(Session& session, const VPCompleteGameRequest& request)
{
    auto hand = claim(session, request.gameInstanceId);
    auto player = m_casino.player(session.user);
    if (!hand.isCollected()) { // a repeated request only gets its reply again
        if (hand.closedAt > 0 || hand.stage == PlayedHand::Dealt || hand.stage == PlayedHand::DoubleUpOpen)
            refuseAtStage(hand);
        player.earn(hand.stands);
        close(session, hand, player);
    }
    VPCompleteGameResponse reply;
    reply.creditsWon = hand.stands;
    reply.credits = player.balance;
    reply.casinoContext = Progress(hand, player, m_casino.standing(session.user, hand.game)).record(session);
    return reply;
}

// Ends a hand that is lost or collected: the player gets experience and awards, his other devices hear of them, and all is saved.
void Hands::close(Session& session, PlayedHand& hand, PlayerRow& player)
{
    int highestBefore = 1; // level in any game
    for (const auto& each : m_casino.standings(session.user))
        highestBefore = std::max(highestBefore, GAME_LEVELS.levelAt(each.experience));
    auto standing = m_casino.standing(session.user, hand.game);
    hand.closedAt = m_casino.now();
    hand.playerExperience = player.experience;
    hand.gameExperience = standing.experience;
    player.experience += hand.bet / 100; // a point for each dollar of the bet
    standing.experience += hand.bet / 100;
    const Progress progress(hand, player, standing);
    player.earn(progress.awards());
    standing.hands += 1;
    standing.won += hand.stands;
    standing.biggestWin = std::max(standing.biggestWin, hand.stands);
    standing.doubleUpWins += hand.doubleUpWins;
    m_casino.data.save(hand);
    m_casino.data.save(player);
    m_casino.data.save(standing);

    const Progress news(hand, player, standing); // with the awards
    for (auto* other : m_casino.sessions.of(session.user))
        if (other != &session)
            news.tell(m_casino.sessions, *other);
    tellOfLoss(session, hand);
    if (bringsTheme(highestBefore, std::max(highestBefore, progress.gameTo)))
        m_notices.giveThemeChoice(session, player);
}

// Events tell what a lost hand has brought. When a win is collected, the reply does.
void Hands::tellOfLoss(Session& session, const PlayedHand& hand)
{
    if (hand.closedAt > 0 && hand.stands == 0)
        Progress(hand, m_casino.player(session.user), m_casino.standing(session.user, hand.game))
            .tell(m_casino.sessions, session);
}
}
