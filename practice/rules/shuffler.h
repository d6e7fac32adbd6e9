#pragma once
#include "practice/rules/variant.h"
#include <optional>
#include <random>

namespace practice {
// Deals from freshly shuffled decks. The cards come from the system's secure source, unless a seed asks for the same
// ones in every run.
class Shuffler {
public:
    explicit Shuffler(std::optional<std::uint64_t> seed);
    // Returns `first`, the cards that a developer or a test has chosen, and so many others that there are `count`.
    Shorts deal(const Variant& variant, std::size_t count, Shorts first);

private:
    std::optional<std::mt19937_64> m_seeded;
};
}
