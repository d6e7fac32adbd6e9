#include "display/filters.h"
#include "display/images.h"
#include "display/label.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("display: a picture of all kinds of text")
{
    Screen screen(960, 640);
    auto& stage = screen.stage;
    stage.background = 0x5A0F1B;
    Fonts fonts(screen.platform->files());
    const auto text
        = [&](float x, float y, float size, Colour colour, const char* words, std::unique_ptr<Effect> effect, bool bold = true) {
              auto& label = stage.add<Label>(fonts, TextFormat{.size = size, .colour = colour, .bold = bold}, words);
              label.setPosition(x, y);
              label.setEffect(std::move(effect));
          };
    text(382, 286, 27, 0xFFFFFF, "THREE OF A KIND", glow(0, 1, 6, 12));
    text(432, 320, 48, 0xFFFFFF, "$250", glow(0, 1, 1));
    text(135, 106, 36, 0xFA0000, "27", glow(0, 1, 6, 12));
    text(823, 106, 36, 0xF8D591, "14", glow(0, 1, 6, 12));
    text(495, 525, 24, 0xFFFFFF, "DOUBLE OR NOTHING?", glow(0x0D4B72, 1, 6, 12));
    text(798, 540, 28, 0xFFFFFF, "COLLECT", glow(0, 1, 1));
    text(802, 565, 48, 0xFFFFFF, "$250", glow(0, 1, 1));
    text(89, 18, 22, 0xFFFFFF, "BUY", glow(0, 1, 1));
    text(259, 12, 32, 0xFFFFFF, "$12,480", glow(0, 1, 1));
    text(234, 380, 48, 0xF7D391, "DOUBLE YOUR WINNINGS", dropShadow(3, StraightDown, 0, 0.5f, 3));
    text(300, 440, 28, 0xFFFFFF, "Pick a card that beats the dealer", dropShadow(2, StraightDown, 0, 0.5f, 2));
    text(20, 200, 12, 0xFFFFFF, "$250", glow(0, 1, 2, 12));
    text(20, 220, 24, 0xFFFFFF, "halo", glow(0xF7D391, 1, 10));
    text(100, 220, 60, 0xAC0909, "28", dropShadow(4, DownRight, 0, 1, 3));

    auto& pill = stage.add<Box>(700.f, 60.f, Colour(0x1F769E));
    pill.setPosition(130, 180);
    pill.setEffect(glow(0x1F769E, 1, 20));
    auto& meter = stage.add<Box>(200.f, 60.f, Colour(0x2E241D));
    meter.setPosition(20, 540);
    meter.setEffect(dropShadow(10, StraightDown, 0, 1, 8));
    auto& off = stage.add<Box>(100.f, 60.f, Colour(0xAC0909));
    off.setPosition(240, 540);
    off.setEffect(recolour(-0.3f, -0.3f));
    screen.frame();
    CHECK(screen.platform->picture().save("build/pictures/text.png"));
}
