#include "display/images.h"
#include "display/painter.h"
#include "testing/allocations.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
constexpr Colour RED = 0xFF0000, GREEN = 0x00FF00, BLUE = 0x0000FF, WHITE = 0xFFFFFF;

// Rows of pixels, one letter each: r, g, b, w, and a space for none.
Bitmap bitmap(std::initializer_list<const char*> rows)
{
    Bitmap pixels{int(std::string_view(*rows.begin()).size()), int(rows.size()), {}};
    for (const std::string_view row : rows)
        for (const char letter : row) {
            const auto channel = [letter](char own) { return std::uint8_t(letter == own || letter == 'w' ? 255 : 0); };
            pixels.rgba.insert(
                pixels.rgba.end(), {channel('r'), channel('g'), channel('b'), std::uint8_t(letter == ' ' ? 0 : 255)});
        }
    return pixels;
}

// The same picture with each way to draw, as letters from the upper left corner on.
std::string shown(Screen& screen, int width, int height)
{
    std::string first;
    for (const int sheets : {4, 1}) {
        screen.renderer.setSheetsPerCall(sheets);
        screen.nextPicture();
        std::string all;
        for (int y = 0; y < height; ++y, all += '/')
            for (int x = 0; x < width; ++x) {
                const auto colour = screen.pixel(x, y);
                all += colour == RED  ? 'r'
                    : colour == GREEN ? 'g'
                    : colour == BLUE  ? 'b'
                    : colour == WHITE ? 'w'
                    : colour          ? '?'
                                      : ' ';
            }
        CHECK((first.empty() || first == all));
        first = all;
    }
    return first;
}
}

TEST_CASE("display: pictures and colours are drawn where their parents place them, in one draw call")
{
    Screen screen;
    screen.renderer.setSheetsPerCall(4);
    auto& stage = screen.stage;
    stage.setBackground(0x102030);
    auto& holder = stage.add<Node>();
    holder.setPosition(10, 20);
    holder.setScale(2);
    holder.setAlpha(.5f);
    holder.add<Image>(makeTexture(bitmap({"rr", "rr"}))).setPosition(1, 1);
    stage.add<Box>(10, 10, GREEN);
    auto& tinted = stage.add<Image>(makeTexture(bitmap({"ww", "ww"})));
    tinted.setX(50);
    tinted.setTint(0x8000FF);
    screen.nextPicture();
    CHECK(screen.pixel(0, 0) == GREEN);
    CHECK(screen.pixel(9, 9) == GREEN);
    CHECK(screen.pixel(10, 10) == 0x102030);
    CHECK(screen.pixel(11, 22) == 0x102030);
    CHECK(screen.pixel(13, 23) == 0x881018);
    CHECK(screen.pixel(16, 22) == 0x102030);
    CHECK(screen.pixel(51, 1) == 0x8000FF);
    CHECK(screen.renderer.lastFrame().drawCalls == 1);
}

TEST_CASE("display: sliced pictures keep their edges, tiled ones their size, and both leave out what an atlas has cut off")
{
    Screen screen;
    const auto sheet = std::make_shared<Sheet>(bitmap({"wwwww", "wrgbw", "wgwrw", "wbrgw", "wwwww"}));
    SUBCASE("sliced both ways")
    {
        screen.stage.add<SlicedImage>(makeTexture(sheet, {1, 1, 3, 3}), Insets{1, 1, 1, 1}).setSize(5, 4);
        CHECK(shown(screen, 6, 5) == "rgggb /gwwwr /gwwwr /brrrg /      /");
    }
    SUBCASE("sliced one way")
    {
        screen.stage.add<SlicedImage>(makeTexture(sheet, {1, 1, 3, 3}), Insets{1, 0, 1, 0}).setWidth(5);
        CHECK(shown(screen, 6, 4) == "rgggb /gwwwr /brrrg /      /");
    }
    SUBCASE("tiled, the last ones cut")
    {
        screen.stage.add<TiledImage>(makeTexture(sheet, {1, 1, 3, 3})).setSize(5, 4);
        CHECK(shown(screen, 6, 5) == "rgbrg /gwrgw /brgbr /rgbrg /      /");
    }
    SUBCASE("tiled at double art size")
    {
        screen.stage.add<TiledImage>(makeTexture(sheet, {1, 1, 3, 3}, 2), 2).setSize(4, 3);
        CHECK(shown(screen, 5, 3) == "rgbr /gwrg /brgb /");
    }
    SUBCASE("an atlas has cut off one pixel left and two below")
    {
        const auto trimmed = std::make_shared<Texture>(Texture{sheet, {1, 1, 3, 1}, 1, {1, 0, 3, 1}, {4, 3}});
        auto& image = screen.stage.add<Image>(trimmed);
        CHECK(image.width() == 4);
        CHECK(shown(screen, 5, 2) == " rgb /     /");
        image.setTexture(nullptr);
        screen.stage.add<TiledImage>(trimmed).setSize(6, 4);
        CHECK(shown(screen, 7, 4) == " rgb r /       /       / rgb r /");
    }
}

TEST_CASE("display: what lies behind an opaque box is not drawn as long as the box fills the stage")
{
    Screen screen(120, 64);
    screen.stage.setStageSize({96, 64}); // with a bar at each side
    auto& hidden = screen.stage.add<Box>(96, 64, GREEN);
    auto& cover = screen.stage.add<Box>(96, 64, RED);
    screen.stage.add<Box>(10, 10, BLUE);
    const auto drawn = [&] {
        screen.nextPicture();
        CHECK(screen.pixel(13, 1) == BLUE);
        return screen.renderer.lastFrame().quads;
    };
    CHECK(drawn() == 2);
    hidden.setX(5);
    CHECK(drawn() == 2);
    CHECK(screen.pixel(106, 60) == RED);

    cover.setX(1);
    CHECK(drawn() == 3);
    cover.setX(0);
    cover.setRotation(0.1f);
    CHECK(drawn() == 3);
    cover.setRotation(0);
    cover.setAlpha(0.99f);
    CHECK(drawn() == 3);
    cover.setAlpha(1);
    cover.setCornerAlphas({1, 1, 1, 0});
    CHECK(drawn() == 3);
    cover.setCornerAlphas({1, 1, 1, 1});
    cover.setClip(Rectangle{0, 0, 96, 63});
    CHECK(drawn() == 3);
    cover.setClip(std::nullopt);
    CHECK(drawn() == 2);
    cover.remove();
    CHECK(drawn() == 2);
    CHECK(screen.pixel(106, 60) == GREEN);
}

TEST_CASE("display: a frame may have more quads than one call can draw")
{
    Screen screen;
    screen.renderer.setSheetsPerCall(4);
    screen.stage.add<TiledImage>(makeTexture(bitmap({"g"})), .5f).setSize(96, 64);
    screen.stage.add<Box>(2, 2, RED).setX(90);
    screen.nextPicture();
    CHECK(screen.renderer.lastFrame().quads == 24577);
    CHECK(screen.renderer.lastFrame().drawCalls == 2);
    CHECK(screen.pixel(0, 0) == GREEN);
    CHECK(screen.pixel(95, 63) == GREEN);
    CHECK(screen.pixel(90, 1) == RED);
}

TEST_CASE("display: nothing shows outside a clip, whatever lies around it")
{
    Screen screen;
    auto& outer = screen.stage.add<Node>();
    outer.setPosition(1, 0);
    outer.setClip(Rectangle{0, 0, 4, 2});
    auto& inner = outer.add<Node>();
    inner.setClip(Rectangle{2, 1, 9, 9});
    inner.add<Box>(20, 20, RED);
    screen.stage.add<Box>(1, 1, BLUE);
    CHECK(shown(screen, 6, 3) == "b     /   rr /      /");
    outer.setX(0);
    CHECK(shown(screen, 6, 3) == "b     /  rr  /      /");
    outer.setClip(Rectangle{0, 0, 0, 0});
    CHECK(shown(screen, 6, 3) == "b     /      /      /");
    outer.setClip({});
    CHECK(shown(screen, 4, 2) == "b   /  rr/");
}

TEST_CASE("display: a picture can be stretched between any four points, and a colour can fade from corner to corner")
{
    struct Card final : Node {
        TexturePtr texture = makeTexture(bitmap({"rr", "gg"}));
        void draw(Painter& painter) const override { painter.stretched(*texture, {Point{4, 0}, {8, 2}, {4, 8}, {8, 6}}); }
    };
    Screen screen;
    screen.stage.add<Card>();
    auto& shade = screen.stage.add<Box>(20, 10, WHITE);
    shade.setX(20);
    shade.setCornerAlphas({1, 0, 1, 0});
    screen.nextPicture();
    CHECK(screen.pixel(4, 1) == RED);
    CHECK(screen.pixel(7, 1) == 0);
    CHECK(screen.pixel(7, 2) == RED);
    CHECK(screen.pixel(4, 7) == GREEN);
    CHECK((screen.pixel(30, 5) & 255) == doctest::Approx(121).epsilon(.02));
}

TEST_CASE("display: a shrunk picture is smooth when asked, whatever its size")
{
    Screen screen;
    Bitmap stripes{100, 60, {}};
    for (int i = 0; i < 100 * 60; ++i)
        stripes.rgba.insert(stripes.rgba.end(), 4, (i % 100 + 2) % 8 < 4 && i / 100 % 8 < 4 ? 255 : 0);
    auto& image = screen.stage.add<Image>(makeTexture(stripes));
    image.setScale(1 / 8.f);
    const auto grey = [&](int x) { return screen.pixel(x, 2) & 255; };
    screen.nextPicture();
    CHECK(grey(3) != doctest::Approx(64).epsilon(.15));
    image.setSmooth();
    screen.nextPicture();
    for (const int x : {2, 5, 8})
        CHECK(grey(x) == doctest::Approx(64).epsilon(.15));
}

TEST_CASE("display: what is drawn into a sheet is shown with the next frame, and drawn again after a lost context")
{
    Screen screen;
    const auto sheet = std::make_shared<Sheet>(4, 2);
    screen.stage.add<Image>(makeTexture(sheet, {0, 0, 4, 2}));
    int reloads = 0;
    const auto reload = [&reloads] { return ++reloads, bitmap({"b"}); };
    screen.stage.add<Image>(makeTexture(bitmap({"b"}), 1, reload)).setY(2);
    CHECK(shown(screen, 4, 3) == "    /    /b   /");

    const auto back = Node::make<Box>(3.f, 2.f, RED), front = Node::make<Box>(1.f, 1.f, GREEN);
    front->setX(1);
    const auto draw = [&] {
        screen.renderer.drawInto(*sheet, {}, [&](Painter& painter) {
            painter.node(*back);
            painter.node(*front);
        });
    };
    draw();
    CHECK(screen.stage.advance(0));
    CHECK(shown(screen, 4, 3) == "rgr /rrr /b   /");
    CHECK(!screen.stage.advance(0));

    screen.stage.on(TEXTURES_RESTORED, screen.stage.lifetime(), draw);
    screen.platform->window().loseContext();
    CHECK(shown(screen, 4, 3) == "rgr /rrr /b   /");
    CHECK(reloads == 1);
}

TEST_CASE("display: a frame in which things move and change takes no memory")
{
    Screen screen;
    auto& holder = screen.stage.add<Node>();
    std::vector<Image*> images;
    const auto texture = makeTexture(bitmap({"rg", "bw"}));
    for (int i = 0; i < 100; ++i)
        images.push_back(&holder.add<Image>(texture));
    auto& tiles = screen.stage.add<TiledImage>(texture);
    int frame = 0;
    screen.stage.on(FRAME, screen.stage.lifetime(), [&] {
        ++frame;
        for (std::size_t i = 0; i < images.size(); ++i) {
            images[i]->setPosition(float(i), float(frame % 60));
            images[i]->setRotation(float(frame));
            images[i]->setVisible((std::size_t(frame) + i) % 5 != 0);
        }
        images[std::size_t(frame) % images.size()]->toFront();
        tiles.setWidth(float(frame % 7 * 10));
        holder.setClip(Rectangle{0, 0, float(frame % 90), 64});
    });
    screen.frames(100);
    const auto before = allocations();
    screen.frames(100);
    CHECK(allocations() == before);
    CHECK(frame >= 200);
}
