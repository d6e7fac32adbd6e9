#pragma once
#include "messages/poker/records.h"

// What a game pays for each hand. The row of the best hand comes first. Amounts are in hundredths.
class Paylines final {
public:
    // A row with a bonus pays it at the player's highest bet, and also from `bonusBet` on if that is above 0.
    explicit Paylines(std::vector<VPPayline> rows = {}, std::int64_t bonusBet = -1);

    const std::vector<VPPayline>& rows() const { return m_rows; }
    int rowOf(int handType) const; // 0 is the best; -1: none

    static bool hasBonus(const VPPayline& row) { return row.maxBet > 0; } // `maxBet` is no bet, but the bonus's multiplier
    bool paysBonus(const VPPayline& row, std::int64_t bet, std::int64_t highestBet) const
    {
        return hasBonus(row) && (bet == highestBet || (m_bonusBet > 0 && bet >= m_bonusBet));
    }
    // As the paytables write it: "$800", "$1,250", "$15K".
    static std::string payout(const VPPayline& row, std::int64_t bet);
    static std::string bonus(const VPPayline& row, std::int64_t bet);

private:
    std::vector<VPPayline> m_rows;
    std::int64_t m_bonusBet;
};
