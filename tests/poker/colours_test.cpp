#include "poker/colours.h"
#include <doctest/doctest.h>

TEST_CASE("poker: a tint changes channel by channel")
{
    CHECK(blend(0xFA0000, 0x0010FF, 0) == 0xFA0000);
    CHECK(blend(0xFA0000, 0x0010FF, 0.5f) == 0x7D087F);
    CHECK(blend(0xFA0000, 0x0010FF, 1) == 0x0010FF);
}
