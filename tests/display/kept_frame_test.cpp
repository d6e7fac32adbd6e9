#include "display/filters.h"
#include "display/images.h"
#include "display/painter.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <random>

// Only what changed is collected for a frame. Whatever is done to the tree, that must give the same picture as
// collecting everything.

namespace {
TexturePtr chequered(Colour colour)
{
    Bitmap pixels{4, 4, {}};
    for (int i = 0; i < 16; ++i)
        pixels.rgba.insert(pixels.rgba.end(),
            {std::uint8_t(colour >> 16), std::uint8_t(colour >> 8), std::uint8_t(colour),
                std::uint8_t((i + i / 4) % 2 ? 255 : 90)});
    return makeTexture(std::move(pixels));
}

// Finds no memory for its picture, once.
struct Unlucky final : Node {
    void fail()
    {
        m_fails = true;
        redraw();
    }

protected:
    void draw(Painter&) const override
    {
        if (std::exchange(m_fails, false))
            throw std::bad_alloc();
    }

private:
    mutable bool m_fails = false;
};

struct Twice final : Effect {
    void draw(Painter& painter, const Node& node, bool) override
    {
        painter.contents(node);
        painter.contents(node);
    }
};

// One of the game's own effects, which keep their pictures. It forgets them when `round` changes.
struct Light final : Effect {
    explicit Light(std::size_t kind)
        : m_kind(kind)
    {
    }
    void draw(Painter& painter, const Node& node, bool changed) override
    {
        if (std::exchange(m_round, round) != round) {
            m_effect = m_kind == 0 ? glow(0xFF0000, 1, 4)
                : m_kind == 1      ? dropShadow(4, DOWN_RIGHT, 0x00FF00, 0.7f, 4)
                                   : recolour(-0.3f, -0.3f);
            changed = true;
        }
        m_effect->draw(painter, node, changed);
    }
    static inline int round = 1;

private:
    const std::size_t m_kind;
    std::unique_ptr<Effect> m_effect;
    int m_round = 0;
};

class Tinkerer {
public:
    // With light, nothing is scaled or turned: a kept picture is shown a little larger or smaller rather than drawn again.
    explicit Tinkerer(Node& root, bool withLight = false)
        : m_root(root)
        , m_withLight(withLight)
    {
        m_nodes.push_back(&root);
    }
    void change()
    {
        auto& node = *m_nodes[pick(m_nodes.size())];
        if (&node == &m_root) // once it is hidden, no frame shows anything
            return add(node);
        const auto value = [this](float low, float high) { return std::uniform_real_distribution(low, high)(m_random); };
        switch (pick(15)) {
        case 0:
        case 1:
            return add(node);
        case 2:
            return remove(node);
        case 3:
            return move(node);
        case 4:
            return node.toFront();
        case 5:
            return node.toBack();
        case 6:
            return node.setVisible(!node.isVisible() || pick(4));
        case 7:
            return node.setAlpha(pick(8) ? value(.5f, 1) : 0);
        case 8:
            return node.setClip(pick(4) ? std::nullopt : std::optional(Rectangle{value(-5, 5), 0, value(0, 40), value(0, 40)}));
        case 9:
            if (m_withLight)
                return node.setEffect(pick(3) == 0 ? std::make_unique<Light>(pick(3)) : nullptr);
            return node.setEffect(pick(5) == 0 ? std::make_unique<Twice>() : nullptr);
        case 10:
            return m_withLight ? void() : node.setScale(value(.5f, 1.5f), pick(5) ? 1 : -1);
        case 11:
            return m_withLight ? void() : node.setRotation(value(0, 6));
        case 12:
            if (auto* picture = dynamic_cast<Picture*>(&node))
                picture->setTexture(pick(4) ? m_textures[pick(m_textures.size())] : nullptr);
            return;
        case 13:
            // Now and then hundreds of quads more.
            if (auto* tiles = dynamic_cast<TiledImage*>(&node))
                tiles->setSize(value(0, 60), pick(5) ? 4 : 60);
            if (auto* box = dynamic_cast<Box*>(&node))
                box->setSize(value(0, 60), value(0, 40));
            return;
        default:
            return node.setPosition(value(-10, 50), value(-10, 40));
        }
    }

private:
    std::size_t pick(std::size_t count) { return std::uniform_int_distribution<std::size_t>(0, count - 1)(m_random); }
    void add(Node& parent)
    {
        if (m_nodes.size() > 40)
            return;
        const auto& texture = m_textures[pick(m_textures.size())];
        Node* added = nullptr;
        switch (pick(m_withLight ? 6 : 3)) {
        case 0:
            added = &parent.add<Node>();
            break;
        case 1:
            added = &parent.add<Image>(texture);
            break;
        case 3:
        case 4:
        case 5:
            added = &parent.add<Box>(float(pick(40)), float(pick(40)), Colour(m_random() & 0xFFFFFF));
            break;
        default:
            added = &parent.add<TiledImage>(texture, .25f);
        }
        added->setPosition(float(pick(30)), float(pick(30)));
        m_nodes.push_back(added);
    }
    void remove(Node& node)
    {
        if (m_nodes.size() < 20)
            return;
        std::erase_if(m_nodes, [&](Node* other) { return node.contains(*other); });
        node.remove();
    }
    void move(Node& node)
    {
        auto& parent = *m_nodes[pick(m_nodes.size())];
        if (!node.contains(parent))
            parent.insert(node.take(), pick(parent.children().size() + 1));
    }

    Node& m_root;
    const bool m_withLight;
    std::vector<Node*> m_nodes;
    std::vector<TexturePtr> m_textures{chequered(0xFF0000), chequered(0x00FF00), chequered(0xFFFF00), chequered(0x8080FF),
        chequered(0xFFFFFF), chequered(0xFF00FF)};
    std::mt19937 m_random{7};
};
}

TEST_CASE("display: a frame that keeps what did not change shows the same as one drawn from nothing")
{
    Screen screen;
    Tinkerer tinkerer(screen.stage.add<Node>());
    for (int frame = 0; frame < 500; ++frame) {
        for (int i = 0; i <= frame % 4; ++i)
            tinkerer.change();
        screen.stage.advance(0);
        const auto kept = screen.platform->picture();
        screen.renderer.startAnew();
        REQUIRE_MESSAGE(kept.rgba == screen.platform->picture().rgba, "frame ", frame);
    }
}

TEST_CASE("display: glows, shadows and colours that are kept look the same as new ones")
{
    Screen screen;
    Tinkerer tinkerer(screen.stage.add<Node>(), true);
    for (int frame = 0; frame < 1500; ++frame) {
        tinkerer.change();
        screen.stage.advance(0);
        const auto kept = screen.platform->picture();
        if (frame % 4)
            continue;
        ++Light::round;
        screen.renderer.startAnew();
        const auto fresh = screen.platform->picture();
        int most = 0;
        for (std::size_t i = 0; i < kept.rgba.size(); ++i)
            most = std::max(most, std::abs(kept.rgba[i] - fresh.rgba[i]));
        REQUIRE_MESSAGE(most <= 1, "frame ", frame);
    }
}

TEST_CASE("display: a kept picture follows a clip, and another kept picture below it that changes in its place")
{
    Screen screen;
    auto& holder = screen.stage.add<Node>();
    auto& window = holder.add<Node>();
    window.add<Box>(40.f, 40.f, Colour(0x808080));
    auto& inner = holder.add<Node>();
    inner.setX(40);
    auto& box = inner.add<Box>(40.f, 40.f, Colour(0x004000));
    const auto isNew = [&] {
        screen.nextPicture();
        const auto kept = screen.platform->picture();
        holder.setEffect(recolour(-0.3f, 0));
        return kept.rgba == screen.platform->picture().rgba;
    };
    holder.setClip(Rectangle{0, 0, 60, 40});
    isNew();
    holder.setClip(std::nullopt);
    CHECK(isNew());
    window.setClip(Rectangle{0, 0, 40, 30});
    CHECK(isNew());
    inner.setEffect(recolour(0.2f, 0));
    CHECK(isNew());
    box.setColour(0x400000);
    CHECK(isNew());
}

TEST_CASE("display: after a frame for which there was no memory, the next one is whole")
{
    Screen screen;
    auto& first = screen.stage.add<Image>(chequered(0xFF0000));
    auto& unlucky = screen.stage.add<Unlucky>();
    auto& last = screen.stage.add<Image>(chequered(0x00FF00));
    last.setX(10);
    for (const Colour colour : {0x00FFFF, 0x0000FF}) {
        last.setTexture(chequered(colour));
        screen.frames(1);
    }
    first.setTexture(chequered(0xFFFFFF));
    unlucky.fail();
    CHECK_THROWS_AS(screen.stage.draw(), std::bad_alloc);
    const auto next = screen.platform->picture();
    screen.renderer.startAnew();
    CHECK(next.rgba == screen.platform->picture().rgba);
}

TEST_CASE("display: a frame for which there was no memory at its very end is drawn again, though nothing has changed")
{
    Screen screen;
    bool fails = true;
    screen.stage.add<Image>(makeTexture(Bitmap{1, 1, {255, 0, 0, 255}}, 1, [&fails] {
        if (std::exchange(fails, false))
            throw std::bad_alloc();
        return Bitmap{1, 1, {0, 255, 0, 255}};
    }));
    screen.nextPicture();
    screen.platform->window().loseContext();
    CHECK_THROWS_AS(screen.frames(1), std::bad_alloc);
    CHECK(screen.stage.advance(0));
    screen.nextPicture();
    CHECK(screen.pixel(0, 0) == 0x00FF00);
}

TEST_CASE("display: a glow also follows what was clipped away when it began")
{
    Screen screen;
    auto& window = screen.stage.add<Node>();
    window.setClip(Rectangle{0, 0, 20, 40});
    auto& lit = window.add<Node>();
    auto& clipped = lit.add<Node>().add<Node>();
    clipped.setX(21);
    clipped.setClip(Rectangle{0, 0, 30, 30});
    auto& box = clipped.add<Box>(10.f, 10.f, Colour(0x00FF00));
    screen.frames(1);
    lit.setEffect(glow(0xFF0000, 1, 10));
    screen.frames(1);
    box.setHeight(30);
    screen.frames(1);
    window.setClip(std::nullopt);
    screen.frames(1);
    const auto kept = screen.platform->picture();
    lit.setEffect(glow(0xFF0000, 1, 10));
    CHECK(kept.rgba == screen.platform->picture().rgba);
}

TEST_CASE("display: an effect may draw its node twice, also while the sheets of other effects begin anew")
{
    Screen screen;
    auto& holder = screen.stage.add<Node>();
    holder.setEffect(std::make_unique<Twice>());
    for (int i = 0; i < 9; ++i)
        holder.add<Box>(600.f, 20.f, Colour(0xFF0000)).setEffect(recolour(0, -1)); // each takes a sheet of its own
    screen.nextPicture();
    CHECK(screen.pixel(5, 5) == 0x4C4C4C);
}
