#pragma once
#include "services/settings.h"
#include <optional>

// What the player has chosen in a hand that is not over, for the case that he is interrupted: the cards that he holds, or
// the one that he has picked in a double-up.
class KeptHolds final {
public:
    explicit KeptHolds(Settings& settings)
        : m_settings(settings)
    {
    }
    void keepHeld(const std::string& hand, const std::vector<int>& slots)
    {
        m_settings.set(Setting::pokerHeld(hand), text(slots));
    }
    std::optional<std::vector<int>> held(const std::string& hand) const; // none: nothing is known of that hand
    void keepPick(const std::string& hand, int slot);
    int pick(const std::string& hand) const; // 1 to 4; 0: none
    void forget(const std::string& hand) { m_settings.removeParts(Setting::POKER_HELD, {hand}); }

    // Only what can be held, each once, from left to right.
    static std::vector<int> slots(std::vector<int> any);

private:
    static std::string text(const std::vector<int>& slots);

    Settings& m_settings;
};
