#include "display/halo.h"
#include "display/label.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("display: a picture of all kinds of text")
{
    Screen screen(960, 640);
    auto& stage = screen.stage;
    stage.background = 0x5A0F1B;
    Fonts fonts(screen.platform->files());
    float y = 10;
    for (const float size : {10.f, 12.f, 14.f, 18.f, 24.f, 36.f, 48.f}) {
        auto& label = stage.add<Label>(fonts, TextFormat{.size = size, .colour = 0xFFFFFF, .bold = true},
            "DOUBLE OR NOTHING? $12,480 AVATAR To, 下注 Ünfinished");
        label.setPosition(10, y);
        auto& other = stage.add<Label>(
            fonts, TextFormat{.size = size, .colour = 0xFFFFFF}, "Pick a card that beats the dealer 1,111 游戏 한국");
        other.setPosition(10, y + size * 1.2f);
        y += size * 2.6f;
    }
    screen.frame();
    CHECK(screen.platform->picture().save("build/pictures/text.png"));
}
