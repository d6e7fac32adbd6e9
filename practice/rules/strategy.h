#pragma once
#include "practice/rules/evaluation.h"

namespace practice {
// Finds the best cards to hold. It knows the exact mean pay over all draws, for each of the 32 ways to hold.
class Strategy {
public:
    enum class Aim { Optimal, Aggressive }; // aggressive: pays of 25 units and more count twice

    explicit Strategy(const Variant& variant); // takes some 30 milliseconds
    // Returns the mean pay for one unit of the bet. The index has a bit for each held position. A bonus bet is high enough for
    // the royal flush's higher pay.
    std::array<double, 32> expectations(const Hand& hand, Aim aim, bool isBonusBet) const;
    std::vector<Byte> bestHold(const Hand& hand, Aim aim, bool isBonusBet) const; // positions, ascending

private:
    // For every set of up to four cards the sum of the pays of all hands that contain it, by the size of the set.
    using Sums = std::array<std::vector<std::int32_t>, 5>;

    const Variant& m_variant;
    std::array<Sums, 2> m_sums; // by aim
};
}
