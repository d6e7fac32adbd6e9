#pragma once
#include "core/console.h"

// Lets developers name the next cards by commands in the console. Casinos call such a choice a gaffe. The server decides whether
// the developer gets these cards.
class ForcedCards final {
public:
    ForcedCards(Console& console, const std::vector<int>& wildCards);

    // Returns the named cards. They count for one deal, draw or double-up only.
    std::optional<std::vector<int>> useOnce() { return std::exchange(m_cards, std::nullopt); }

private:
    std::string force(std::vector<int> cards);

    std::optional<std::vector<int>> m_cards;
    Lifetime m_lifetime;
};
