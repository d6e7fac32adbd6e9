#include "practice/game/hands.h"
#include "messages/casino/events.h"
#include "practice/game/hand_replies.h"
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

PlayedHand Hands::find(const Session& session, const std::string& id)
{
    if (auto hand = m_casino.data.one<PlayedHand>("id = ? AND user = ?", id, session.user))
        return std::move(*hand);
    throw Refusal{ServerError::GameNotInProgress};
}

// Returns an open hand that this session plays, if it has come to one of these stages.
PlayedHand Hands::played(const Session& session, const std::string& id, std::initializer_list<PlayedHand::Stage> stages)
{
    auto hand = find(session, id);
    if (hand.closedAt > 0)
        throw Refusal{ServerError::GameNotInProgress};
    if (hand.session != session.key || std::find(stages.begin(), stages.end(), hand.stage) == stages.end())
        throw Refusal{ServerError::InvalidGameState};
    return hand;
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
    for (const auto& hand : m_casino.data.all<PlayedHand>("user = ? AND closedAt = 0 ORDER BY rowid", session.user)) {
        const auto* owner = m_casino.sessions.find(hand.session);
        reply.gameList.push_back({hand.id, hand.game, owner ? owner->id : ""});
    }
    return reply;
}

VPGameStateResponse Hands::state(Session& session, const VPGameStateRequest& request)
{
    const auto hand = find(session, request.gameInstanceId);
    if (hand.isCollected())
        throw Refusal{ServerError::GameNotInProgress};
    return {{}, stateOf(variantOf(hand.game), hand)};
}

VPResumeGameResponse Hands::resume(Session& session, const VPResumeGameRequest& request)
{
    auto hand = find(session, request.gameInstanceId);
    if (hand.closedAt > 0)
        throw Refusal{ServerError::GameNotInProgress};
    if (hand.session != session.key) {
        if (m_casino.sessions.find(hand.session))
            throw Refusal{ServerError::SessionStillActive};
        hand.session = session.key;
        m_casino.data.save(hand);
        m_casino.sessions.tellOthers(session, VpGameResumedEvent{hand.id, session.id});
    }
    return {{}, stateOf(variantOf(hand.game), hand)};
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
        m_casino.sessions.tellOthers(session, VPGameNotNewEvent{variant.id});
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
    auto hand = played(session, request.gameInstanceId, {PlayedHand::Dealt});
    const auto& variant = variantOf(hand.game);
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
    auto hand = played(session, request.gameInstanceId, {PlayedHand::Drawn, PlayedHand::DoubleUpDecided});
    const auto& variant = variantOf(hand.game);
    if (hand.stands > MOST_AT_STAKE)
        throw Refusal{ServerError::StakingError};
    const auto forced = forcedCards(session, variant, request.gaffe);
    hand.doubleUp = m_casino.shuffler.deal(variant, HAND_SIZE, forced.value_or(Shorts{}));
    hand.stage = PlayedHand::DoubleUpOpen;
    hand.pick = 0;
    m_casino.data.save(hand);
    VPDoubleUpDealResponse reply;
    reply.id = hand.doubleUp.front();
    return reply;
}

VPDoubleUpSelectResponse Hands::pick(Session& session, const VPDoubleUpSelectRequest& request)
{
    auto hand = played(session, request.gameInstanceId, {PlayedHand::DoubleUpOpen});
    const auto& variant = variantOf(hand.game);
    if (request.id < 1 || request.id >= static_cast<int>(HAND_SIZE))
        throw Refusal{ServerError::FailedToHoldCards};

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
    auto hand = played(session, request.gameInstanceId, {PlayedHand::Drawn, PlayedHand::DoubleUpDecided});
    auto player = m_casino.player(session.user);
    player.earn(hand.stands);
    VPCompleteGameResponse reply;
    reply.casinoContext = close(session, hand, player).record(session);
    reply.creditsWon = hand.stands;
    reply.credits = player.balance;
    return reply;
}

// Ends a hand that is lost or collected: the player gets experience and awards, his other devices hear of them, and all is saved.
Progress Hands::close(Session& session, PlayedHand& hand, PlayerRow& player)
{
    int highestBefore = 1; // level in any game
    for (const auto& each : m_casino.standings(session.user))
        highestBefore = std::max(highestBefore, GAME_LEVELS.levelAt(each.experience));
    auto standing = m_casino.standing(session.user, hand.game);
    const Long points = hand.bet / 100; // one for each dollar
    const Progress progress(player, standing, points, points);
    hand.closedAt = m_casino.now();
    standing.hands += 1;
    standing.won += hand.stands;
    standing.biggestWin = std::max(standing.biggestWin, hand.stands);
    standing.doubleUpWins += hand.doubleUpWins;
    m_casino.data.save(hand);
    m_casino.data.save(player);
    m_casino.data.save(standing);

    for (auto* each : m_casino.sessions.of(session.user))
        if (each != &session || hand.stands == 0) // when a win is collected, the reply tells what it has brought
            progress.tell(m_casino.sessions, *each);
    if (bringsTheme(highestBefore, std::max(highestBefore, progress.gameTo)))
        m_notices.giveThemeChoice(session, player);
    return progress;
}
}
