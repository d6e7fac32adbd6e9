#pragma once
#include "messages/poker/messages.h"
#include "practice/rules/variant.h"
#include "practice/store/rows.h"

// These make the replies about a hand from its state.
namespace practice {
Hand handOf(const PlayedHand& hand);
int leadOverDealer(const Variant& variant, const PlayedHand& hand); // the lead of the picked card: above 0 it wins, 0 is a tie

VPDealResponse dealReply(const PlayedHand& hand);
VPDrawResponse drawReply(const PlayedHand& hand);
VPDoubleUpSelectResponse pickReply(const Variant& variant, const PlayedHand& hand);
VPGameState stateOf(const Variant& variant, const PlayedHand& hand);
}
