#include "display/fit_box.h"
#include "display/fonts.h"
#include "display/images.h"
#include "display/label.h"
#include "display/rich_text.h"
#include "display/text_layout.h"
#include "platform/disk_files.h"
#include "platform/headless/temporary_folder.h"
#include "testing/logged.h"
#include <doctest/doctest.h>
#include <fstream>
#include <map>

namespace {
struct Labels {
    DiskFiles files{{"build/package", "build/none", "build/none"}};
    Fonts fonts{files};
    Label label(std::string text, float size = 20, Align align = Align::Left)
    {
        return Label(fonts, {.size = size, .align = align}, std::move(text));
    }
};

// How many glyphs each line has.
std::string lineLengths(Faces& faces, const std::string& text, float width, Align align = Align::Left)
{
    const std::vector<TextRun> runs{{text, {.size = 10}}};
    TextLayout layout;
    layout.lay(faces, runs, {.width = width, .align = align});
    std::map<float, int> lengths;
    for (const auto& piece : layout.pieces())
        lengths[piece.baseline] += piece.count;
    std::string all;
    for (const auto& [baseline, count] : lengths)
        all += std::to_string(count) + ' ';
    return all;
}
}

TEST_CASE("display: lines end between words, after hyphens, and between ideographs where the language allows")
{
    Labels texts;
    struct Case {
        std::string text;
        float width;
        std::string glyphs; // in each line, without blanks
    };
    for (const auto& c : std::vector<Case>{
             {"", 50, ""}, {"one two", 1000, "6 "}, {"one two", 20, "3 3 "}, {"one \n two\n\nsix", 1000, "3 3 3 "},
             {"Wwwwwww", 20, "2 3 2 "}, // no place to break: anywhere
             {"double-up", 34, "7 2 "}, {"an e-mail", 35, "2 6 "}, {"$1,000-500", 34, "7 3 "}, {"游戏规则", 20, "2 2 "},
             {"游戏，规则", 20, "1 2 2 "}, // no comma at the start of a line
         }) {
        CAPTURE(c.text);
        CHECK(lineLengths(texts.fonts.faces(), c.text, c.width) == c.glyphs);
    }
}

TEST_CASE("display: a centred text leaves no short word alone in its last line, and breaks none for that")
{
    Labels texts;
    const struct {
        std::string text;
        float width;
        std::string left, centred;
    } cases[]{
        {"The connection is lost. Your credits are safe", 170, "34 4 ", "20 18 "},
        {"游戏规则游戏规则吗", 80, "8 1 ", "5 4 "},
        {"Unbreakableverylongword it", 105, "23 2 ", "23 2 "},
        {"The game\nit", 170, "7 2 ", "7 2 "},
        {"W i", 3, "1 1 ", "1 1 "},
    };
    for (const auto& c : cases) {
        CAPTURE(c.text);
        CHECK(lineLengths(texts.fonts.faces(), c.text, c.width) == c.left);
        CHECK(lineLengths(texts.fonts.faces(), c.text, c.width, Align::Center) == c.centred);
    }
}

TEST_CASE("display: a text that needs a font which is not there asks for it, and changes by itself once it has come")
{
    struct PageFiles final : DiskFiles {
        PageFiles()
            : DiskFiles({"build/package", "build/none", "build/none"})
        {
        }
        Result<Bytes> read(Place place, std::string_view path, std::uint64_t limit) override
        {
            return path == Faces::FALLBACK ? Failure{"later"} : DiskFiles::read(place, path, limit);
        }
        std::string packageAddress() const override { return "http://host/package/"; }
    } files;
    Fonts fonts(files);
    const Lifetime owner;
    int asked = 0;
    fonts.on(Fonts::FALLBACK_WANTED, owner, [&] { ++asked; });
    Label english(fonts, {.size = 20}, "game"), narrow(fonts, {.size = 20}, "ｱ");
    english.validate();
    CHECK(asked == 0);
    narrow.validate();
    CHECK(asked == 1);
    CHECK(narrow.width() == 20); // most of what is missing is as wide as it is high
    fonts.setFallback(*files.DiskFiles::read(Place::Package, Faces::FALLBACK, 32u << 20));
    narrow.validate();
    CHECK(narrow.width() == doctest::Approx(10));
    auto& faces = fonts.faces();
    const auto found = faces.find(U'游', Face::Bold);
    CHECK(found.face == Face::FallbackBold);
    CHECK(!faces.draw(found.face, found.number, 20, 0).pixels.empty());
    CHECK(faces.find(U'a', Face::Fallback).face == Face::Fallback);
}

TEST_CASE("display: the device writes what no packaged font has, and what it cannot write is left out")
{
    struct Device final : DeviceFont {
        std::vector<std::string> words;
        float width(std::string_view word, bool) override
        {
            words.emplace_back(word);
            return word == "🧿" ? 0 : 2;
        }
        Picture write(std::string_view, bool, float) override { return {}; }
    } device;
    DiskFiles files({"build/package", "build/none", "build/none"});
    Faces faces(files, &device);
    TextLayout layout;
    const auto places = [&](const char* text, float width = 1000) { // of the device's words, line by line
        layout.lay(faces, std::vector<TextRun>{{text, {.size = 10}}}, {.width = width});
        std::string all;
        for (const auto& piece : layout.pieces())
            for (const auto& glyph : layout.glyphs().subspan(std::size_t(piece.first), std::size_t(piece.count)))
                if (piece.face == Face::Device)
                    all += std::to_string(int(std::lround(glyph.x))) + " ";
        return all;
    };
    const float blank = faces.find(' ', Face::Regular).advance * 10;
    const auto second = std::to_string(int(std::lround(20 + blank))) + " ";
    CHECK(places("👍🏽👨‍👩‍👧🇨🇭") == "0 20 40 ");
    CHECK(places("सही नमस्ते") == "0 " + second);
    CHECK(places("שלום עולם") == second + "0 "); // read from the right
    CHECK(places("🧿") == "");
    CHECK(layout.size().width == 0);
    CHECK(places("ไทยดี", 45) == "0 20 0 "); // lines end anywhere, but not before an accent
    CHECK(device.words
        == std::vector<std::string>{
            "👍🏽", "👨‍👩‍👧", "🇨🇭", "सही", "नमस्ते", "שלום", "עולם", "🧿", "ไท", "ย", "ดี"});
}

TEST_CASE("display: a label is as large as its lines, and says when that changes")
{
    Labels texts;
    auto label = texts.label("Total credits");
    int resized = 0;
    label.on(RESIZE, label.lifetime(), [&] { ++resized; });
    CHECK(label.width() == 0);
    label.validate();
    const float width = label.width();
    CHECK(width == doctest::Approx(104).epsilon(0.1));
    CHECK(label.height() == doctest::Approx(20 * 1.172));
    CHECK(resized == 1);
    label.setText("Total credits");
    label.setFormat({.size = 20, .colour = 0xFF0000});
    label.validate();
    CHECK(resized == 1);
    label.setMaxWidth(width);
    label.validate();
    CHECK(resized == 1); // exactly fits
    label.setMaxWidth(width - 1);
    label.validate();
    CHECK(label.height() == doctest::Approx(2 * 20 * 1.172));
    CHECK(label.width() < width / 1.5f);
    CHECK(resized == 2);
    label.setWidth(300);
    label.validate();
    CHECK(label.width() == 300);
    label.setMaxWidth();
    label.setText("");
    label.validate();
    CHECK(label.width() == 0);
    CHECK(label.height() == 0);
}

TEST_CASE("display: what a font lacks comes from the fallback")
{
    Labels texts;
    auto& faces = texts.fonts.faces();
    CHECK(faces.find(U'下', Face::Bold).face == Face::FallbackBold);
    CHECK(faces.find(U'b', Face::Fallback).face == Face::Fallback);
    CHECK(faces.find(0x1F600, Face::Regular).number == 0); // nobody has it
}

TEST_CASE("display: a rich text stands at the top, in the middle or at the bottom of its box")
{
    Labels texts;
    const TextFormat format{.size = 20, .align = Align::Center};
    RichText text(texts.fonts, 200, 100, {{"1,2", format}, {"34", {.size = 10}}});
    const float height = 20 * 1.172f;
    for (const auto& [align, top] : {std::pair{VerticalAlign::Top, 0.f}, {VerticalAlign::Middle, (100 - height) / 2},
             {VerticalAlign::Bottom, 100 - height}}) {
        text.setVerticalAlign(align);
        const auto bounds = text.textBounds();
        CHECK(bounds.y == doctest::Approx(top));
        CHECK(bounds.height == doctest::Approx(height));
        CHECK(bounds.x + bounds.width / 2 == doctest::Approx(100));
    }
    CHECK(text.width() == 200);
    CHECK(text.height() == 100);
}

TEST_CASE("display: a box shrinks what it holds, never enlarges it, and aligns it at whole pixels")
{
    struct Content final : Node {
        Size size;
        float width() const override { return size.width * scaleX(); }
        float height() const override { return size.height * scaleY(); }
        void resize(Size to)
        {
            size = to;
            invalidate();
        }
    };
    struct Case {
        Size box, content;
        Align align;
        VerticalAlign vertical;
        Rectangle place;
    };
    for (const auto& c : std::vector<Case>{
             {{200, 40}, {400, 30}, Align::Center, VerticalAlign::Middle, {0, 13, 200, 15}},
             {{200, 40}, {400, 30}, Align::Center, VerticalAlign::Bottom, {0, 25, 200, 15}},
             {{200, 40}, {120, 30}, Align::Center, VerticalAlign::Middle, {40, 5, 120, 30}},
             {{200, 40}, {120, 30}, Align::Right, VerticalAlign::Top, {80, 0, 120, 30}},
             {{100.9f, 20}, {150, 60}, Align::Center, VerticalAlign::Middle, {25, 0, 50, 20}},
         }) {
        FitBox box(c.box.width, c.box.height, c.align, c.vertical);
        int resized = 0;
        auto& content = box.fit<Content>();
        box.validate();
        box.on(RESIZE, box.lifetime(), [&] { ++resized; });
        content.resize(c.content);
        box.validate();
        CHECK(resized == 1);
        CHECK(content.x() == c.place.x);
        CHECK(content.y() == c.place.y);
        CHECK(content.width() == doctest::Approx(c.place.width));
        CHECK(content.height() == doctest::Approx(c.place.height));
        CHECK(box.width() == std::trunc(c.box.width));
    }
}

TEST_CASE("display: a missing or broken font is named, and texts still have a size")
{
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder.path / "fonts");
    std::ofstream(folder.path / "fonts/bold.ttf") << "no font at all";
    DiskFiles files({folder.path, folder.path / "storage", folder.path / "cache"});
    ExpectedLog regular("no font fonts/regular.ttf"), bold("broken font fonts/bold.ttf"), fallback("no font fonts/sans.otf");
    Fonts fonts(files);
    Label label(fonts, {.size = 20, .bold = true}, "text");
    label.validate();
    CHECK(label.width() == 40);
}
