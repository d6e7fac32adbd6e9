#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>

enum class Suit { Clubs, Diamonds, Hearts, Spades };

// A card as the game server numbers it. The client never judges a hand: rank and suit only choose the art.
class Card {
public:
    static constexpr int JOKER = 65;
    static constexpr int NONE = -1; // where there is no card
    static constexpr std::array<std::string_view, 13> RANKS{"2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K", "A"};

    static constexpr std::optional<Card> fromId(int id) // empty: no card has this number
    {
        return (id >= 0 && id < 52) || id == JOKER ? std::optional(Card(id)) : std::nullopt;
    }
    constexpr int id() const { return m_id; }
    constexpr bool isJoker() const { return m_id == JOKER; }
    // The joker has neither rank nor suit.
    constexpr int rank() const { return m_id % 13; } // 0 is the two, 12 the ace
    constexpr Suit suit() const { return static_cast<Suit>(m_id / 13); }
    constexpr std::string_view rankName() const { return RANKS[static_cast<std::size_t>(rank())]; }

    friend constexpr bool operator==(Card, Card) = default;

private:
    constexpr explicit Card(int id)
        : m_id(id)
    {
    }
    int m_id;
};
std::string toString(Card card); // for tests: "10Hearts"
