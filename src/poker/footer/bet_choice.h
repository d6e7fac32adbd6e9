#pragma once
#include "core/log.h"
#include "model/player.h"

// Holds the bet for the next hand, which is one of those that the player may place. At first this is the bet nearest
// to a twentieth of the player's credits. If the player can't pay a bet, it falls to the largest that he can pay, and rises
// again with his credits until he chooses another. Amounts are in hundredths.
class BetChoice final : public EventDispatcher {
public:
    enum class Heard { No, Yes }; // whether the change shall make a sound
    static constexpr EventType<Heard> CHANGED{"betChanged"};

    explicit BetChoice(Player& player);

    std::int64_t bet() const; // 0: the player may place no bet
    bool isLowest() const { return m_index == 0; }
    bool isHighest() const { return m_index + 1 >= m_bets.size(); }

    void step(int steps); // the player has pressed a button
    void set(std::int64_t amount); // chooses the largest bet that is not above `amount`; 0 or less changes nothing
    void fitToBalance(); // chooses the largest bet that the balance allows, at once or when the bet may change again

    // Whether the player can change the bet. He cannot while a hand is played, but set() still works when an interrupted hand
    // goes on.
    bool isEnabled() const { return m_isEnabled; }
    void setEnabled(bool enabled);

private:
    std::size_t largestWithin(double amount) const;
    void choose(std::size_t index, Heard heard);
    void stopFollowingCredits(); // since the player has chosen a bet

    Logger m_log{"Footer", "Bet"};
    Lifetime m_lifetime;
    Player& m_player;
    std::vector<std::int64_t> m_bets; // the smallest first
    std::size_t m_index = 0;
    bool m_isEnabled = true;
    // m_followsCredits: the bet changes when the credits do. m_mustFitLater: fitToBalance() waits until the bet may change.
    bool m_followsCredits = false, m_mustFitLater = false;
};
