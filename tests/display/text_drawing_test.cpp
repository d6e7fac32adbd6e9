#include "display/filters.h"
#include "display/fonts.h"
#include "display/images.h"
#include "display/label.h"
#include "testing/allocations.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

TEST_CASE("display: a text that changes in each frame, on a box with a shadow, takes no memory after it has warmed up")
{
    Screen screen(480, 320);
    Fonts fonts(screen.platform->files());
    auto& meter = screen.stage.add<Node>();
    meter.setEffect(dropShadow(10, STRAIGHT_DOWN, 0, 1, 8)); // is not drawn again for the text
    meter.add<Box>(300.f, 60.f, Colour(0x2E241D));
    auto& label = meter.add<Label>(fonts, TextFormat{.size = 30, .colour = 0xFFFFFF, .bold = true});
    label.setEffect(glow(0, 1, 6, 12));
    long before = 0;
    for (int frame = 0; frame < 2000; ++frame) {
        if (frame == 1000)
            before = allocations();
        label.setText(std::to_string(1'000'000 + frame % 1000 * 997));
        screen.stage.advance(1 / 60.0);
        screen.stage.draw();
    }
    CHECK(allocations() - before == 0);
}

TEST_CASE("display: a text that changes while the stage stands still is seen, then and later")
{
    Screen screen(200, 60);
    Fonts fonts(screen.platform->files());
    auto& label = screen.stage.add<Label>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF}, "$900");
    screen.nextPicture();
    const auto before = screen.platform->picture();
    label.setText("");
    screen.nextPicture();
    screen.stage.setRunning(false);
    label.setText("$900");
    CHECK(screen.platform->picture().rgba == before.rgba); // as when another window uncovers it
    screen.stage.setRunning(true);
    screen.nextPicture();
    CHECK(screen.platform->picture().rgba == before.rgba);
}

TEST_CASE("display: an underline is seen wherever it stands, also on a screen with few pixels")
{
    Screen screen(100, 40);
    Fonts fonts(screen.platform->files());
    auto& label = screen.stage.add<Label>(fonts, TextFormat{.size = 16, .colour = 0xFFFFFF, .underline = true}, "mmm");
    label.setScale(0.5f);
    for (float y = 0; y < 2; y += 0.125f) {
        CAPTURE(y);
        label.setY(y);
        screen.nextPicture();
        int rows = 0;
        for (int row = 0; row < 20; ++row)
            rows += screen.pixel(1, row) == 0xFFFFFF && screen.pixel(8, row) == 0xFFFFFF && screen.pixel(12, row) == 0xFFFFFF;
        CHECK(rows == 1);
    }
}

TEST_CASE("display: full glyph sheets begin anew without a trace in the picture")
{
    Screen screen(200, 60);
    Fonts fonts(screen.platform->files());
    screen.stage.add<Label>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF}, "The still one").setEffect(glow(0xFF0000));
    screen.nextPicture();
    const auto before = screen.platform->picture();
    auto& growing = screen.stage.add<Label>(fonts, TextFormat{.bold = true}, "游戏规则大小字体ABCDEFGHIJKLMNOPQRSTUVWXYZ");
    growing.setY(30);
    for (float size = 140; size < 180; size += 2) {
        growing.setFormat({.size = size, .bold = true});
        screen.nextPicture();
    }
    growing.remove();
    screen.nextPicture();
    CHECK(screen.platform->picture().rgba == before.rgba);
}

TEST_CASE("display: a shadow falls beside its node and follows what changes; a glow lies around it")
{
    Screen screen(100, 100);
    screen.stage.setBackground(0xFFFFFF);
    auto& holder = screen.stage.add<Node>();
    holder.setPosition(20, 20);
    holder.setEffect(dropShadow(10, STRAIGHT_DOWN, 0x0000FF, 1, 1));
    auto& box = holder.add<Box>(20.f, 20.f, Colour(0xFF0000));
    screen.nextPicture();
    CHECK(screen.pixel(30, 30) == 0xFF0000);
    CHECK(screen.pixel(30, 45) == 0x0000FF);
    CHECK(screen.pixel(30, 55) == 0xFFFFFF);
    CHECK(screen.pixel(50, 45) == 0xFFFFFF);
    box.setWidth(40);
    screen.nextPicture();
    CHECK(screen.pixel(50, 45) == 0x0000FF);
    holder.setEffect(glow(0x00FF00, 1, 6, 12));
    screen.nextPicture();
    CHECK(screen.pixel(30, 49) == 0xFFFFFF);
    for (const auto& [x, y] : {std::pair{18, 30}, {61, 30}, {40, 18}, {40, 41}})
        CHECK(screen.pixel(x, y) == 0x00FF00);
    holder.setEffect(nullptr);
    screen.nextPicture();
    CHECK(screen.pixel(18, 30) == 0xFFFFFF);
}

TEST_CASE("display: less brightness and saturation, also through a transparent edge")
{
    Screen screen(40, 20);
    screen.stage.setBackground(0xFFFFFF);
    auto& box = screen.stage.add<Box>(20.f, 20.f, Colour(0x40C080));
    box.setEffect(recolour(-0.1f, -1));
    auto& faint = screen.stage.add<Box>(20.f, 20.f, Colour(0));
    faint.setX(20);
    faint.setCornerAlphas({0.5f, 0.5f, 0.5f, 0.5f});
    faint.setEffect(recolour(1, 0));
    screen.nextPicture();
    const int grey = int(0.299 * 0x40 + 0.587 * 0xC0 + 0.114 * 0x80 - 25.5);
    CHECK(int(screen.pixel(10, 10) & 255) == doctest::Approx(grey).epsilon(0.02));
    CHECK((screen.pixel(10, 10) >> 8 & 255) == (screen.pixel(10, 10) & 255));
    CHECK(screen.pixel(30, 10) == 0xFFFFFF);
}

TEST_CASE("display: a recoloured text has its glow, too")
{
    Screen screen;
    Fonts fonts(screen.platform->files());
    auto& lit = screen.stage.add<Node>();
    lit.setEffect(glow(0xFF0000, 1, 6, 12));
    lit.setPosition(20, 20);
    auto& text = lit.add<Label>(fonts, TextFormat{.size = 20, .colour = 0xFFFFFF}, "Text");
    const auto red = [&] {
        screen.nextPicture();
        int count = 0;
        for (int i = 0; i < 96 * 64; ++i)
            count += screen.pixel(i % 96, i / 96) == 0xFF0000;
        return count;
    };
    const int before = red();
    CHECK(before > 100);
    text.setEffect(recolour(0, -1));
    CHECK(red() == before);
}
