#include "lobby/sliding_columns.h"
#include <doctest/doctest.h>

// As on a phone: three columns of 253 pixels and a gap of 20 in a strip that rests every 320 pixels.
TEST_CASE("lobby: columns stand in the same places at every stop, and glide evenly between two")
{
    constexpr Size View{960, 480};
    constexpr int Columns = 5;
    const SlidingColumns layout{.rows = 2, .inView = 3, .horizontalGap = 20, .verticalGap = 10};
    const auto seen = [&](float position) { // where each column's left edge is in the view
        std::vector<Rectangle> tiles(2 * Columns - 1, {0, 0, 253, 220});
        CHECK(layout(tiles, View, position) == Size{320 * Columns, 480});
        CHECK(tiles[0].y == 15);
        CHECK(tiles[1].y == 245);
        std::vector<float> edges;
        for (std::size_t i = 0; i < tiles.size(); i += 2) {
            CHECK(tiles[i + 1 < tiles.size() ? i + 1 : i].x == tiles[i].x);
            edges.push_back(tiles[i].x - position);
        }
        return edges;
    };
    const std::vector<float> first = seen(0);
    CHECK(first == std::vector<float>{81, 354, 627, 1041, 1314});
    for (const int stop : {1, 2}) {
        const auto edges = seen(320.f * float(stop));
        for (int column = 0; column < 3; ++column)
            CHECK(edges[std::size_t(column + stop)] == first[std::size_t(column)]);
        CHECK(edges[std::size_t(stop - 1)] + 253 < 0);
    }

    auto last = first;
    for (float position = 8; position <= 640; position += 8) {
        const auto edges = seen(position);
        for (std::size_t i = 0; i < edges.size(); ++i) {
            CHECK(edges[i] < last[i]);
            CHECK(last[i] - edges[i] < 12); // no jump
        }
        last = edges;
    }
    CHECK(seen(-50)[0] == 131); // pulled beyond its ends the strip moves as a whole
    CHECK(seen(700)[2] == 21);
}
