#include "practice/rules/strategy.h"

namespace practice {
namespace {
constexpr int CARDS = RANKS * SUITS + 1; // with the joker, which comes last

// Cards in the order in which the sets below are counted: by rank, then by suit.
constexpr int orderOf(Card card)
{
    return card == JOKER ? CARDS - 1 : rankOf(card) * SUITS + suitOf(card);
}

// CHOOSE[n][k] is the number of ways to choose k of n cards.
constexpr auto CHOOSE = [] {
    std::array<std::array<std::int32_t, 6>, CARDS + 1> table{};
    for (std::size_t n = 0; n <= CARDS; ++n) {
        table[n][0] = 1;
        for (std::size_t k = 1; k < 6 && n > 0; ++k)
            table[n][k] = table[n - 1][k - 1] + table[n - 1][k];
    }
    return table;
}();

// Returns the place of a set among all sets of its size, by the combinatorial number system, which numbers them without gaps.
// `set` holds the orders of its cards, ascending; the card at `skip`, if there is one, is left out.
template <class Set> std::size_t placeOf(const Set& set, std::size_t size, std::size_t skip = 5)
{
    std::size_t place = 0, count = 0;
    for (std::size_t i = 0; i < size; ++i)
        if (i != skip)
            place += static_cast<std::size_t>(CHOOSE[static_cast<std::size_t>(set[i])][++count]);
    return place;
}

int weight(int pay, Strategy::Aim aim)
{
    return aim == Strategy::Aim::Aggressive && pay >= 25 ? 2 * pay : pay;
}

// Goes through all hands that pay, rank by rank, so that each combination of ranks is evaluated only once.
template <class Each> class PayingHands {
public:
    PayingHands(const Variant& variant, Each each)
        : m_variant(variant)
        , m_each(each)
    {
        ranks(0, 0);
    }

private:
    void ranks(std::size_t size, int from)
    {
        if (size == m_ranks.size())
            return pays();
        const int last = m_variant.isWild(JOKER) ? RANKS : RANKS - 1; // the joker has a rank of its own here, RANKS
        for (int rank = from; rank <= last; ++rank) {
            m_ranks[size] = rank;
            const std::size_t inDeck = rank == RANKS ? 1 : SUITS;
            if (size < inDeck || m_ranks[size - inDeck] != rank) // the deck has one more card of this rank
                ranks(size + 1, rank);
        }
    }
    // A rank is also the number of a card: its club.
    bool isWild(int rank) const { return rank == RANKS || m_variant.isWild(static_cast<Card>(rank)); }
    void pays()
    {
        Shape shape;
        for (const int rank : m_ranks)
            ++(isWild(rank) ? shape.wilds : shape.counts[static_cast<std::size_t>(rank)]);
        for (const bool isSuited : {false, true}) {
            shape.isSuited = isSuited;
            const auto* payline = evaluate(m_variant, shape);
            m_pays[isSuited] = payline ? payline->multiplier : 0;
        }
        suits(0, -1, true);
    }
    // `suit` is that of the cards so far that are not wild.
    void suits(std::size_t size, int suit, bool isSuited)
    {
        if (m_pays[isSuited] == 0 && m_pays[0] == 0)
            return; // whatever the other suits are, the hand pays nothing
        if (size == m_cards.size())
            return m_each(m_cards, m_pays[isSuited]);
        const int rank = m_ranks[size];
        const bool isRepeated = size > 0 && m_ranks[size - 1] == rank; // then only higher suits, or the hand would come again
        const int end = rank == RANKS ? 1 : SUITS;
        for (int next = isRepeated ? m_cards[size - 1] % SUITS + 1 : 0; next < end; ++next) {
            m_cards[size] = rank * SUITS + next;
            if (isWild(rank))
                suits(size + 1, suit, isSuited);
            else
                suits(size + 1, next, isSuited && (suit < 0 || suit == next));
        }
    }

    const Variant& m_variant;
    Each m_each;
    std::array<int, 5> m_ranks{};
    std::array<int, 5> m_cards{}; // their orders, see orderOf()
    std::array<int, 2> m_pays{}; // by whether the hand is suited
};
}

Strategy::Strategy(const Variant& variant)
    : m_variant(variant)
{
    for (auto& sums : m_sums)
        for (std::size_t size = 0; size < sums.size(); ++size)
            sums[size].resize(static_cast<std::size_t>(CHOOSE[CARDS][size]));
    PayingHands(variant, [this](const std::array<int, 5>& hand, int pay) {
        for (std::size_t skip = 0; skip < hand.size(); ++skip)
            for (std::size_t aim = 0; aim < m_sums.size(); ++aim)
                m_sums[aim][4][placeOf(hand, 5, skip)] += weight(pay, static_cast<Aim>(aim));
    });

    // A hand with a set of three cards holds two sets of four that contain it, so its pay is added twice, and so on.
    for (auto& sums : m_sums)
        for (std::size_t size = 4; size > 0; --size) {
            std::array<int, 4> set{0, 1, 2, 3};
            for (const auto sum : sums[size]) {
                for (std::size_t skip = 0; skip < size; ++skip)
                    sums[size - 1][placeOf(set, size, skip)] += sum;
                std::size_t i = 0; // on to the next set, in the order of placeOf()
                while (i + 1 < size && set[i] + 1 == set[i + 1])
                    set[i] = static_cast<int>(i), ++i;
                ++set[i];
            }
            for (auto& sum : sums[size - 1])
                sum /= static_cast<std::int32_t>(6 - size);
        }
}

std::array<double, 32> Strategy::expectations(const Hand& hand, Aim aim, bool isBonusBet) const
{
    std::array<std::pair<int, std::size_t>, 5> sorted; // with the position in the hand
    for (std::size_t i = 0; i < hand.size(); ++i)
        sorted[i] = {orderOf(hand[i]), i};
    std::sort(sorted.begin(), sorted.end());

    // First the sum over all hands that contain the held cards ...
    const auto& sums = m_sums[static_cast<std::size_t>(aim)];
    const auto* made = evaluate(m_variant, hand);
    std::array<std::int64_t, 32> pays{};
    std::array<int, 32> sizes{};
    for (std::size_t set = 0; set < pays.size(); ++set) {
        std::array<int, 5> cards{};
        std::size_t size = 0, held = 0;
        for (std::size_t i = 0; i < sorted.size(); ++i)
            if (set >> i & 1) {
                cards[size++] = sorted[i].first;
                held |= std::size_t{1} << sorted[i].second;
            }
        sizes[held] = static_cast<int>(size);
        pays[held] = size < 5 ? sums[size][placeOf(cards, size)] : made ? weight(made->multiplier, aim) : 0;
    }
    // ... then without the hands that also contain a card which is not held.
    for (std::size_t bit = 1; bit < pays.size(); bit *= 2)
        for (std::size_t held = 0; held < pays.size(); ++held)
            if (!(held & bit))
                pays[held] -= pays[held | bit];

    constexpr int Ten = ACE - 4;
    // A discarded card never comes back, so only one hold leads to the royal flush of each suit.
    if (const auto* royal = m_variant.payline(Payline::RoyalFlush); isBonusBet) // every game has this row
        for (int suit = 0; suit < SUITS; ++suit) {
            std::size_t held = 0;
            for (std::size_t i = 0; i < hand.size(); ++i)
                if (hand[i] != JOKER && suitOf(hand[i]) == suit && rankOf(hand[i]) >= Ten)
                    held |= std::size_t{1} << i;
            pays[held] += weight(royal->bonusMultiplier, aim) - weight(royal->multiplier, aim);
        }

    std::array<double, 32> means{};
    const auto rest = m_variant.deck().size() - hand.size();
    for (std::size_t held = 0; held < means.size(); ++held)
        means[held] = static_cast<double>(pays[held]) / CHOOSE[rest][static_cast<std::size_t>(5 - sizes[held])];
    return means;
}

std::vector<Byte> Strategy::bestHold(const Hand& hand, Aim aim, bool isBonusBet) const
{
    const auto means = expectations(hand, aim, isBonusBet);
    const auto best = static_cast<std::size_t>(std::max_element(means.begin(), means.end()) - means.begin());
    std::vector<Byte> positions;
    for (std::size_t i = 0; i < hand.size(); ++i)
        if (best >> i & 1)
            positions.push_back(static_cast<Byte>(i));
    return positions;
}
}
