#include "platform/back_keys.h"
#include "platform/headless/headless.h"
#include <doctest/doctest.h>

TEST_CASE("platform: the back key reaches the newest that still wants it, and never ends the app by itself")
{
    const auto platform = makeHeadlessPlatform();
    BackKeys keys(platform->window());
    std::string gone;
    Lifetime lobby, drawer;
    keys.add(lobby, [&] { gone += 'l'; });
    keys.add(drawer, [&] {
        gone += 'd';
        drawer.end();
    });
    {
        Lifetime popup;
        keys.add(popup, [&] { gone += 'p'; });
        platform->back();
        platform->back();
    }
    platform->back();
    platform->back();
    lobby.end();
    platform->back();
    CHECK(gone == "ppdl");
    CHECK(!platform->hasEnded());
}
