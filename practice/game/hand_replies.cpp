#include "practice/game/hand_replies.h"
#include "practice/rules/double_up.h"
#include "practice/rules/evaluation.h"

namespace practice {
namespace {
std::vector<int> numbers(const Shorts& cards, std::size_t from = 0)
{
    return {cards.begin() + static_cast<std::ptrdiff_t>(from), cards.end()};
}

std::vector<int> winners(const Variant& variant, const PlayedHand& hand)
{
    const auto* payline = variant.payline(hand.payline);
    return payline ? numbers(winningCards(variant, *payline, handOf(hand))) : std::vector<int>{};
}

std::optional<VPDealContext> autoHold(const PlayedHand& hand)
{
    if (!hand.hasAutoHold)
        return std::nullopt;
    return VPDealContext{{hand.autoHeld.begin(), hand.autoHeld.end()}};
}

int handType(const PlayedHand& hand)
{
    return hand.payline > 0 ? hand.payline : -1;
}
}

Hand handOf(const PlayedHand& hand)
{
    Hand cards{};
    std::copy_n(hand.cards.begin(), std::min(hand.cards.size(), cards.size()), cards.begin());
    return cards;
}

int leadOverDealer(const Variant& variant, const PlayedHand& hand)
{
    return strengthOf(variant, hand.doubleUp[static_cast<std::size_t>(hand.pick)]) - strengthOf(variant, hand.doubleUp[0]);
}

VPDealResponse dealReply(const PlayedHand& hand)
{
    VPDealResponse reply;
    reply.gameInstanceId = hand.id;
    reply.hand = numbers(hand.cards);
    reply.handType = handType(hand);
    reply.casinoContext = autoHold(hand);
    return reply;
}

VPDrawResponse drawReply(const PlayedHand& hand)
{
    VPDrawResponse reply;
    reply.hand = numbers(hand.cards);
    reply.creditsWon = hand.stands;
    reply.handType = handType(hand);
    reply.winningCards = winners(*findVariant(hand.game), hand);
    return reply;
}

VPDoubleUpSelectResponse pickReply(const Variant& variant, const PlayedHand& hand)
{
    VPDoubleUpSelectResponse reply;
    reply.wins = leadOverDealer(variant, hand) > 0;
    reply.creditsWon = hand.stands;
    reply.hand = numbers(hand.doubleUp, 1);
    return reply;
}

VPGameState stateOf(const Variant& variant, const PlayedHand& hand)
{
    VPGameState state;
    state.gameId = hand.game;
    state.hand = numbers(hand.cards);
    state.handType = handType(hand);
    state.bet = hand.bet;
    state.complete = hand.closedAt > 0;
    switch (hand.stage) {
    case PlayedHand::Dealt:
        state.casinoContext = autoHold(hand);
        return state;
    case PlayedHand::Drawn:
        state.wins = winners(variant, hand);
        break;
    case PlayedHand::DoubleUpOpen:
        state.doubleUpHand = {hand.doubleUp.front()};
        break;
    case PlayedHand::DoubleUpDecided:
        state.doubleUpHand = numbers(hand.doubleUp);
        state.doubleUpSelectionId = hand.pick;
        state.lastRoundWasPush = leadOverDealer(variant, hand) == 0;
        break;
    }
    state.creditsWon = hand.stands;
    return state;
}
}
