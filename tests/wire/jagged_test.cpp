#include "wire/jagged.h"
#include <doctest/doctest.h>
#include <optional>

namespace {
using Bytes = std::vector<Byte>;
template <class Jagged, class Flat> std::optional<Jagged> read(const Flat& numbers)
{
    Jagged lists;
    return parseJagged(numbers, lists) ? std::optional(lists) : std::nullopt;
}
}

TEST_CASE("wire: lists of lists are flattened into numbers")
{
    const struct {
        Jagged2D lists;
        Integers numbers;
        Bytes bytes;
    } cases[] = {
        {{}, {}, {}},
        {{{5, 6}, {}, {9}}, {2, 5, 6, 0, 1, 9}, {0, 0, 0, 2, 5, 6, 0, 0, 0, 0, 0, 0, 0, 1, 9}},
        {{{10, -1}}, {2, 10, -1}, {0, 0, 0, 2, 10, -1}},
    };
    for (const auto& c : cases) {
        CHECK(toJagged<Integers>(c.lists) == c.numbers);
        CHECK(toJagged<Bytes>(c.lists) == c.bytes);
        CHECK(read<Jagged2D>(c.numbers) == c.lists);
        CHECK(read<Jagged2D>(c.bytes) == c.lists);
    }
    CHECK(toJagged<Bytes>(Jagged2D{{200, 300}}) == Bytes{0, 0, 0, 2, -56, 44});
    const Jagged2D long_{std::vector(300, 7)};
    CHECK(read<Jagged2D>(toJagged<Bytes>(long_)) == long_);

    const Jagged3D groups{{{1}, {2, 3}}, {{4}}, {}};
    CHECK(toJagged<Integers>(groups) == Integers{2, 1, 1, 2, 2, 3, 1, 1, 4, 0});
    CHECK(read<Jagged3D>(toJagged<Integers>(groups)) == groups);
    CHECK(read<Jagged3D>(toJagged<Bytes>(groups)) == groups);
}

TEST_CASE("wire: whatever their lengths say, lists end with the numbers")
{
    constexpr auto Huge = std::numeric_limits<Integer>::max();
    const struct {
        Integers numbers;
        std::optional<Jagged2D> lists;
        std::optional<Jagged3D> groups;
    } cases[] = {
        {{-5, 1, 9}, Jagged2D{{}, {9}}, {}},
        {{Huge}, {}, Jagged3D(1)},
        {{Huge, 1, 4}, {}, Jagged3D{Jagged2D{{4}}}},
        {{1, Huge, 4}, {}, {}},
        {{2, 1}, {}, {}},
    };
    for (const auto& c : cases) {
        CAPTURE(c.numbers.size());
        CHECK(read<Jagged2D>(c.numbers) == c.lists);
        CHECK(read<Jagged3D>(c.numbers) == c.groups);
    }
    CHECK(!read<Jagged2D>(Bytes{0, 0, 0, 1, 7, 0, 0, 0})); // half a length
    CHECK(!read<Jagged2D>(Bytes{127, -1, -1, -1, 7}));
}
