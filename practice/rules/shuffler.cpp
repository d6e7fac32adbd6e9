#include "practice/rules/shuffler.h"
#include <stdexcept>
#include <unistd.h>

namespace practice {
namespace {
struct SecureSource {
    using result_type = std::uint64_t;
    static constexpr result_type min() { return 0; }
    static constexpr result_type max() { return ~result_type{0}; }
    result_type operator()() const
    {
        result_type number = 0;
        if (getentropy(&number, sizeof number) != 0)
            throw std::runtime_error("no random numbers");
        return number;
    }
};
}

Shuffler::Shuffler(std::optional<std::uint64_t> seed)
{
    if (seed)
        m_seeded.emplace(*seed);
}

Shorts Shuffler::deal(const Variant& variant, std::size_t count, Shorts first)
{
    auto deck = variant.deck();
    deck.erase(std::remove_if(deck.begin(), deck.end(),
                   [&](Card card) { return std::find(first.begin(), first.end(), card) != first.end(); }),
        deck.end());
    if (m_seeded)
        std::shuffle(deck.begin(), deck.end(), *m_seeded);
    else
        std::shuffle(deck.begin(), deck.end(), SecureSource());
    const auto missing = count - std::min(count, first.size()); // a test may choose more cards than are needed
    first.insert(first.end(), deck.begin(), deck.begin() + static_cast<std::ptrdiff_t>(missing));
    return first;
}
}
