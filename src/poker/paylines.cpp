#include "poker/paylines.h"
#include "core/numbers.h"
#include <algorithm>

namespace {
std::string amountText(std::int64_t bet, std::int64_t multiplier)
{
    return "$" + shortNumber(cappedProduct(bet, multiplier) / 100);
}
}

Paylines::Paylines(std::vector<VPPayline> rows, std::int64_t bonusBet)
    : m_rows(std::move(rows))
    , m_bonusBet(bonusBet)
{
    // Of two hands that pay the same, the better one has the higher id.
    std::stable_sort(m_rows.begin(), m_rows.end(),
        [](const VPPayline& a, const VPPayline& b) { return std::pair(a.multiplier, a.id) > std::pair(b.multiplier, b.id); });
}

int Paylines::rowOf(int handType) const
{
    const auto row = std::find_if(m_rows.begin(), m_rows.end(), [=](const VPPayline& each) { return each.id == handType; });
    return row == m_rows.end() ? -1 : int(row - m_rows.begin());
}

std::string Paylines::payout(const VPPayline& row, std::int64_t bet)
{
    return amountText(bet, row.multiplier);
}

std::string Paylines::bonus(const VPPayline& row, std::int64_t bet)
{
    return amountText(bet, row.maxBet);
}
