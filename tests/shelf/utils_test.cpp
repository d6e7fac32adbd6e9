#include "display/images.h"
#include "platform/disk_files.h"
#include "shelf/display/display_utils.h"
#include "shelf/display/font_util.h"
#include "shelf/display/image_utils.h"
#include "shelf/display/mouse_utils.h"
#include "testing/fake_window.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
Bitmap plain(int width, int height, std::uint8_t grey, std::uint8_t alpha = 255)
{
    Bitmap bitmap{width, height, {}};
    for (int i = 0; i < width * height; ++i)
        bitmap.rgba.insert(bitmap.rgba.end(), {grey, grey, grey, alpha});
    return bitmap;
}
std::vector<int> pixel(const Bitmap& bitmap, int x, int y)
{
    const auto* rgba = &bitmap.rgba[std::size_t(y * bitmap.width + x) * 4];
    return {rgba[0], rgba[3]};
}
}

TEST_CASE("shelf: children are put in order from outside")
{
    const auto root = Node::make<Node>();
    auto& a = root->add<Node>();
    auto& b = root->add<Node>();
    auto& inner = a.add<Node>();
    const auto order = [&] {
        std::vector<const Node*> all;
        for (const auto& child : root->children())
            all.push_back(child.get());
        return all;
    };
    const auto& below = DisplayUtils::addSibling(Node::make<Node>(), b);
    const auto& above = DisplayUtils::addSibling(Node::make<Node>(), b, 1);
    CHECK(order() == std::vector<const Node*>{&a, &below, &b, &above});
    CHECK(DisplayUtils::isChildOf(inner, *root));
    CHECK(!DisplayUtils::isChildOf(a, a));
    DisplayUtils::removeChildren(*root, {nullptr, &inner, &b});
    CHECK(order() == std::vector<const Node*>{&a, &below, &above});
    CHECK(inner.parent() == &a);

    DisplayUtils::bringToFront(a);
    CHECK(order() == std::vector<const Node*>{&below, &above, &a});
    DisplayUtils::sendToBack(a);
    CHECK(order() == std::vector<const Node*>{&a, &below, &above});
    DisplayUtils::hideAll(a, inner);
    CHECK((!a.isVisible() && !inner.isVisible()));
    DisplayUtils::showAll(a, inner);
    CHECK((a.isVisible() && inner.isVisible()));
    DisplayUtils::removeSelf(a);
    CHECK(root->children().size() == 2);
    DisplayUtils::removeAllChildren(*root);
    CHECK(root->children().empty());
    DisplayUtils::addChildren(*root, Node::make<Node>(), Node::make<Node>());
    CHECK(root->children().size() == 2);
    Node::endFrame();
}

TEST_CASE("shelf: pictures are joined to one")
{
    const auto small = plain(10, 20, 200), wide = plain(30, 5, 100, 128);
    const auto joined = DisplayUtils::joinBitmapData({&small, nullptr, &wide});
    REQUIRE(joined);
    CHECK(joined->width == 40);
    CHECK(joined->height == 20);
    CHECK(pixel(*joined, 9, 19) == std::vector{200, 255});
    CHECK(pixel(*joined, 10, 4) == std::vector{50, 128});
    CHECK(pixel(*joined, 10, 5) == std::vector{0, 0});
    CHECK(!DisplayUtils::joinBitmapData({nullptr}));
    CHECK(!DisplayUtils::joinBitmapData({}));

    const auto over = DisplayUtils::joinBitmapDataUsingOffset(small, {-5, 0}, wide, {2, 17});
    CHECK(over.width == 32);
    CHECK(over.height == 22);
    CHECK(pixel(over, 2, 17) == std::vector{149, 255});
    CHECK(pixel(over, 4, 0) == std::vector{200, 255});
    CHECK(pixel(over, 5, 0) == std::vector{0, 0});
    CHECK(DisplayUtils::joinBitmapDataUsingOffset(small, {-50, 0}, small, {-50, 0}).rgba.empty());
}

TEST_CASE("shelf: a node covers a box")
{
    const struct {
        Size size, box;
        Rectangle place;
    } cases[]{{{100, 100}, {200, 150}, {0, -25, 200, 200}}, {{100, 50}, {200, 200}, {-100, 0, 400, 200}},
        {{100, 50}, {50, 0}, {0, -12.5, 50, 25}}};
    for (const auto& [size, box, place] : cases) {
        const auto node = Node::make<Node>();
        node->add<Box>(size.width, size.height, 0u);
        node->setScale(7, 3);
        ImageUtils::resize(*node, box.width, box.height);
        CHECK(Rectangle{node->x(), node->y(), node->width(), node->height()} == place);
        ImageUtils::resize(*node, 10, 20, false);
        CHECK(Rectangle{node->x(), node->y(), node->width(), node->height()} == Rectangle{place.x, place.y, 10, 20});
    }
}

TEST_CASE("shelf: a copy of a node shows all of it, or a part")
{
    Screen screen;
    screen.nextPicture();
    const auto node = Node::make<Node>();
    node->setScale(5);
    node->add<Box>(4, 4, 0xFF0000u).setPosition(-4, -4);
    node->add<Box>(4, 4, 0x00FF00u);
    const auto whole = ImageUtils::createBitmap(screen.renderer, *node);
    const auto part = ImageUtils::createBitmap(screen.renderer, *node, Rectangle{-1, -1, 3, 2});
    screen.stage.add<Image>(whole);
    screen.stage.add<Image>(part).setX(20);
    screen.nextPicture();
    CHECK(whole->size == Size{8, 8});
    CHECK(screen.pixel(0, 0) == 0xFF0000);
    CHECK(screen.pixel(7, 7) == 0x00FF00);
    CHECK(screen.pixel(7, 0) == 0);
    CHECK(part->size == Size{3, 2});
    CHECK(screen.pixel(20, 0) == 0xFF0000);
    CHECK(screen.pixel(22, 1) == 0x00FF00);
    CHECK(!ImageUtils::createBitmap(screen.renderer, *Node::make<Node>()));
}

TEST_CASE("shelf: a mouse comes, clicks and leaves, and shows a hand where something can be clicked")
{
    struct HandWindow final : FakeWindow {
        bool hasHand = false;
        void setHandCursor(bool hand) override { hasHand = hand; }
        void point(PointerPhase phase, Point position) { dispatch(POINTER, {0, phase, position}); }
    } window;
    Renderer renderer;
    Stage stage(window, renderer);
    auto& box = stage.add<Box>(100, 100, 0u);
    std::string heard;
    std::optional<Lifetime> owner(std::in_place);
    MouseUtils::addMouseHandlers(box, *owner,
        {[&] {
             heard += "click ";
             owner.reset();
         },
            [&] { heard += "over "; }, [&] { heard += "out "; }});
    MouseUtils::enable({&box, nullptr});
    MouseUtils::enable({&box});

    window.point(PointerPhase::Hover, {50, 50});
    CHECK(window.hasHand);
    window.point(PointerPhase::Hover, {60, 50});
    window.point(PointerPhase::Hover, {500, 500});
    CHECK(!window.hasHand);
    window.point(PointerPhase::Hover, {50, 50});
    window.point(PointerPhase::Began, {50, 50});
    window.point(PointerPhase::Moved, {500, 50});
    window.point(PointerPhase::Ended, {500, 50});
    CHECK(heard == "over out over out ");
    window.point(PointerPhase::Began, {50, 50});
    window.point(PointerPhase::Ended, {50, 50});
    window.point(PointerPhase::Began, {50, 50});
    window.point(PointerPhase::Ended, {50, 50});
    CHECK(heard == "over out over out click ");
    stage.add<Box>(100, 100, 0u).setX(10);
    stage.advance(0);
    CHECK(!window.hasHand); // though the mouse has not moved
    stage.children().back()->remove();
    for (const bool isSeen : {false, true}) { // the stage looks below the mouse ten times a second at most
        stage.advance(0.06);
        CHECK(window.hasHand == isSeen);
    }
    window.point(PointerPhase::Hover, {5, 50});
    CHECK(window.hasHand);
    MouseUtils::disable({&box});
    window.point(PointerPhase::Hover, {6, 50});
    CHECK(!window.hasHand);
}

TEST_CASE("shelf: it is known whether one font can write a text alone")
{
    DiskFiles files{{"build/package", "build/none", "build/none"}};
    Faces faces(files);
    CHECK(doesFontHaveGlyphs(faces, Face::Bold, "Žluťoučký \t\r\n kůň"));
    CHECK_FALSE(doesFontHaveGlyphs(faces, Face::Regular, "a下"));
    CHECK(doesFontHaveGlyphs(faces, Face::Fallback, "下注ゲーム한국"));
}
