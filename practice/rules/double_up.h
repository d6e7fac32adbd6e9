#pragma once
#include "practice/rules/variant.h"

namespace practice {
// For the double-up round: the ace is high, and wild cards beat it and tie among themselves.
inline int strengthOf(const Variant& variant, Card card)
{
    return variant.isWild(card) ? RANKS : rankOf(card);
}
}
