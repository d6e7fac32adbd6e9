#pragma once
#include "core/log.h"
#include "model/player.h"

// The bet for the next hand: one of those that the player may place, at first the one nearest to a twentieth of his credits.
// It follows what he wins and loses only after he could not pay it. Amounts are in hundredths.
class BetChoice final : public EventDispatcher {
public:
    enum class Heard { No, Yes };
    static constexpr EventType<Heard> CHANGED{"betChanged"};

    explicit BetChoice(Player& player);

    std::int64_t bet() const; // 0: he may place none
    bool isLowest() const { return m_index == 0; }
    bool isHighest() const { return m_index + 1 >= m_bets.size(); }

    void step(int steps); // by the player
    void set(std::int64_t amount); // the largest that is not above it; 0 or less: stays
    void fitToBalance(); // now, or once it may change again

    // While a hand is played it stays, but for one that goes on after an interruption.
    bool isEnabled() const { return m_isEnabled; }
    void setEnabled(bool enabled);

private:
    std::size_t largestWithin(double amount) const;
    void choose(std::size_t index, Heard heard);
    void chosen(); // by the player: the balance does not matter any more

    Logger m_log{"Footer", "Bet"};
    Lifetime m_lifetime;
    Player& m_player;
    std::vector<std::int64_t> m_bets; // the smallest first
    std::size_t m_index = 0;
    bool m_isEnabled = true;
    bool m_followsCredits = false, m_fitsLater = false;
};
