#pragma once
#include "core/console.h"

// Developers name the cards that they want to be dealt next, by commands in the console. The server decides whether they get
// them.
class ForcedCards final {
public:
    ForcedCards(Console& console, const std::vector<int>& wildCards);

    // For the next deal, draw or double-up, and for that one alone.
    std::optional<std::vector<int>> take() { return std::exchange(m_cards, std::nullopt); }

private:
    std::string force(std::vector<int> cards);

    std::optional<std::vector<int>> m_cards;
    Lifetime m_lifetime;
};
