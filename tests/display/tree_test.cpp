#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <string>

namespace {
constexpr EventType<> CLOSE{"close"};

// Its letters tell what happens to it.
class Named final : public Node {
public:
    Named(char name, std::string& story)
        : m_name(name)
        , m_story(story)
    {
    }
    ~Named() override { tell('x'); }
    char name() const { return m_name; }

protected:
    void build() override
    {
        tell('b');
        on(ADDED_TO_STAGE, lifetime(), [this] { tell('+'); });
        on(REMOVED_FROM_STAGE, lifetime(), [this] { tell('-'); });
    }

private:
    void tell(char what) { m_story += {m_name, what, ' '}; }
    char m_name;
    std::string& m_story;
};

std::string order(const Node& node)
{
    std::string names;
    for (const auto& child : node.children())
        names += static_cast<const Named&>(*child).name();
    return names;
}
}

TEST_CASE("display: descendants hear of coming and going, and what is removed is destroyed when the frame ends")
{
    std::string story;
    Screen screen;
    auto holder = Node::make<Named>('H', story);
    auto& child = holder->add<Named>('C', story);
    auto& held = screen.stage.add(std::move(holder));
    CHECK(std::exchange(story, {}) == "Hb Cb H+ C+ ");

    auto taken = child.take();
    CHECK(std::exchange(story, {}) == "C- ");
    held.add(std::move(taken));
    CHECK(std::exchange(story, {}) == "C+ ");

    // A popup that closes inside its own event: those who listen after it hear the event too.
    held.on(CLOSE, held.lifetime(), [&] { held.remove(); });
    held.on(CLOSE, screen.stage.lifetime(), [&] { story += "closed "; });
    held.on(CLOSE, child.lifetime(), [&] { story += "never "; });
    held.dispatch(CLOSE);
    CHECK(std::exchange(story, {}) == "H- C- closed ");
    screen.frames(1);
    CHECK(std::exchange(story, {}) == "Hx Cx ");
}

TEST_CASE("display: the order of children")
{
    std::string story;
    auto parent = Node::make<Node>();
    for (const char name : {'a', 'b', 'c'})
        parent->add<Named>(name, story);
    parent->insert(Node::make<Named>('d', story), 1);
    CHECK(order(*parent) == "adbc");
    parent->children()[1]->toFront();
    CHECK(order(*parent) == "abcd");
    parent->children()[2]->toBack();
    CHECK(order(*parent) == "cabd");
    parent->add(parent->children()[0]->take());
    CHECK(order(*parent) == "abdc");
    parent->removeChildren();
    CHECK(parent->children().empty());
    Node::endFrame();
}

TEST_CASE("display: sizes, points and bounds follow scale, turn and pivot")
{
    Screen screen;
    auto& outer = screen.stage.add<Node>();
    outer.setPosition(10, 10);
    outer.setScale(2);
    auto& image = outer.add<Image>(makeTexture(Bitmap{4, 2, std::vector<std::uint8_t>(32)}));
    image.setPosition(3, 1);
    CHECK(image.bounds(screen.stage) == Rectangle{16, 12, 8, 4});
    CHECK(image.toStage({1, 1}) == Point{18, 14});
    CHECK(image.fromStage({18, 14}) == Point{1, 1});
    CHECK(outer.width() == 8);

    image.setWidth(12);
    CHECK(image.scaleX() == 3);
    image.setScale(-1, 1);
    CHECK(image.bounds(outer) == Rectangle{-1, 1, 4, 2});
    image.setWidth(8);
    CHECK(image.scaleX() == -2);

    image.setScale(1);
    image.setPivot({4, 2});
    image.setRotation(3.14159265f);
    const auto turned = image.bounds(outer);
    CHECK(turned.x == doctest::Approx(3));
    CHECK(turned.y == doctest::Approx(1));
    CHECK(image.contains(Point{18, 14}));
    CHECK(!image.contains(Point{15, 14}));
}
