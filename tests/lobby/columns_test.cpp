#include "lobby/sliding_columns.h"
#include <doctest/doctest.h>

// As on a phone: three columns of 253 pixels and a gap of 20 in a view of 960.
TEST_CASE("lobby: columns stand in the same places wherever the strip rests, and follow the finger between them")
{
    constexpr Size View{960, 480};
    constexpr int Columns = 5, Step = 273;
    const SlidingColumns layout{.rows = 2, .inView = 3, .horizontalGap = 20, .verticalGap = 10};
    const auto seen = [&](float position) { // where each column's left edge is in the view
        std::vector<Rectangle> tiles(2 * Columns - 1, {0, 0, 253, 220});
        CHECK(layout(tiles, View, position) == Size{2 * Step + 960, 480});
        CHECK(tiles[0].y == 15);
        CHECK(tiles[1].y == 245);
        CHECK(tiles[1].x == tiles[0].x);
        std::vector<float> edges;
        for (std::size_t i = 0; i < tiles.size(); i += 2)
            edges.push_back(tiles[i].x - position);
        return edges;
    };
    const std::vector<float> first = seen(0);
    CHECK(first == std::vector<float>{81, 354, 627, 1041, 1314});
    for (const int stop : {1, 2}) {
        const auto edges = seen(float(Step * stop));
        for (int column = 0; column < 3; ++column)
            CHECK(edges[std::size_t(column + stop)] == first[std::size_t(column)]);
        CHECK(edges[std::size_t(stop - 1)] + 253 < 0);
    }

    auto last = first;
    for (float position = 7; position <= 2 * Step; position += 7) {
        const auto edges = seen(position);
        const auto moved = [&](std::size_t column) { return last[column] - edges[column]; };
        CHECK(moved(2) == 7); // it is in view all the way
        for (std::size_t i = 0; i < edges.size(); ++i) {
            CHECK(moved(i) >= 7);
            CHECK(moved(i) <= 12); // nothing jumps
        }
        last = edges;
    }
    CHECK(seen(-50)[0] == 131); // pulled beyond its ends the strip moves as a whole
    CHECK(seen(600)[2] == 27);
}
