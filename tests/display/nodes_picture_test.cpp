#include "display/filters.h"
#include "display/fonts.h"
#include "display/images.h"
#include "display/label.h"
#include "display/painter.h"
#include "testing/art.h"
#include "testing/reference.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
// Adds light, as particles do.
class Shine final : public Node {
public:
    explicit Shine(TexturePtr texture)
        : m_texture(std::move(texture))
    {
    }
    void draw(Painter& painter) const override
    {
        for (int i = 0; i < 12; ++i)
            painter.picture(*m_texture, {float(i * 14), float(i % 3 * 9), 40, 40}, {0xFFC040, .8f, Blend::Add});
    }

private:
    TexturePtr m_texture;
};

// A card on its way round.
class HalfTurned final : public Node {
public:
    HalfTurned(TexturePtr texture, float turn)
        : m_texture(std::move(texture))
        , m_turn(turn)
    {
    }
    void draw(Painter& painter) const override
    {
        const float w = m_texture->size.width * m_turn, h = m_texture->size.height, grown = h / 8 * (1 - m_turn);
        painter.stretched(*m_texture, {Point{0, 0}, {w, -grown}, {0, h}, {w, h + grown}});
    }

private:
    TexturePtr m_texture;
    float m_turn;
};

// Every kind of node, with the game's art.
class NodesScene {
public:
    NodesScene(Stage& stage, const BuiltArt& art, Fonts& fonts)
        : m_stage(stage)
        , m_art(art)
        , m_fonts(fonts)
    {
        const auto size = stage.stageSize();
        auto& felt = stage.add<TiledImage>(art["felt_texture_bg"], .6f);
        felt.setTint(0x0E9A90);
        felt.setSize(size.width, size.height);
        auto& shade = stage.add<Box>(size.width, 120.f, 0);
        shade.setCornerAlphas({1, 1, 0, 0});
        face();
        cards();
        pieces();
        effects();
    }

private:
    Image& picture(const char* name, float x, float y, float scale = 1)
    {
        auto& image = m_stage.add<Image>(m_art[name]);
        image.setPosition(x, y);
        image.setScale(scale);
        return image;
    }
    Node& caption(Node& below, const char* words)
    {
        auto& label = m_stage.add<Label>(m_fonts, TextFormat{.size = 16, .colour = 0xFFFFFF}, words);
        const auto place = below.bounds(m_stage);
        label.validate();
        label.setPosition(place.x, place.bottom() + 4);
        return label;
    }

    // A king, drawn into a sheet of its own.
    void face()
    {
        const auto size = m_art["card_shadow"]->size;
        const float scale = m_art["card_front"]->scale;
        const auto sheet = std::make_shared<Sheet>(int(size.width * scale), int(size.height * scale));
        auto composed = Node::make<Node>();
        const auto add = [&](const char* name, float x, float y, float by = 1) {
            auto& part = composed->add<Image>(m_art[name]);
            part.setPosition(x, y);
            part.setScale(by);
            part.setSmooth();
        };
        add("card_shadow", 0, 0);
        add("card_front", 0, 0);
        add("num_k", 10, 10);
        add("heart_large", 10, 60, .4f);
        add("heart_large", 55, 150);
        add("king", 80, 10);
        m_stage.renderer().drawInto(*sheet, {scale, 0, 0, scale, 0, 0}, [&](Painter& painter) { painter.node(*composed); });
        m_face = makeTexture(sheet, {0, 0, float(sheet->width()), float(sheet->height())}, scale);
    }
    void cards()
    {
        float x = 20;
        for (const float turned : {1.f, .6f, .2f}) {
            m_stage.add<HalfTurned>(m_face, turned).setPosition(x, 60);
            x += m_face->size.width * turned + 20;
        }
        auto& silhouette = m_stage.add<Image>(m_face);
        silhouette.setTint(0);
        silhouette.setAlpha(.5f);
        silhouette.setPivot({90, 120});
        silhouette.setPosition(x + 110, 190);
        silhouette.setRotation(.3f);
        silhouette.setScale(-.7f, .7f);
    }
    void pieces()
    {
        auto& button = m_stage.add<SlicedImage>(m_art["menu_btn"], Insets{5, 5, 5, 5});
        button.setPosition(20, 400);
        button.setSize(180, 60);
        caption(button, "nine pieces");
        auto& pill = m_stage.add<SlicedImage>(m_art["large_message_bg"], Insets{50, 0, 50, 0});
        pill.setPosition(220, 390);
        pill.setWidth(300);
        caption(pill, "three pieces");
        auto& window = m_stage.add<Node>();
        window.setClip(Rectangle{10, 10, 120, 50});
        window.setPosition(540, 390);
        auto& coin = window.add<Image>(m_art["store_coin"]);
        coin.setScale(3);
        coin.setSmooth();
        caption(window, "clipped");
    }
    void effects()
    {
        float x = 20;
        for (int i = 0; i < 4; ++i) {
            auto& coin = picture("store_coin", x, 530, 1.3f);
            if (i == 1)
                coin.setEffect(glow(0xFFFF80, 1, 10, 2));
            if (i == 2)
                coin.setEffect(dropShadow(5, DOWN_RIGHT, 0, 1, 5));
            if (i == 3)
                coin.setEffect(recolour(-.3f, -1));
            x += 100;
        }
        m_stage.add<Shine>(m_art["glow_ball_particle"]).setPosition(x + 20, 530);
    }

    Stage& m_stage;
    const BuiltArt& m_art;
    Fonts& m_fonts;
    TexturePtr m_face;
};
}

TEST_CASE("display: each kind of node with the game's art, at phone, tablet and double size")
{
    const struct {
        std::string name, form;
        int scale;
        Size stage;
    } cases[] = {{"nodes-phone", "phone", 1, {960, 640}}, {"nodes-tablet", "tablet", 1, {1024, 768}},
        {"nodes-double", "phone", 2, {960, 640}}};
    for (const auto& c : cases) {
        Screen screen(int(c.stage.width) * c.scale, int(c.stage.height) * c.scale);
        screen.renderer.setSheetsPerCall(4); // as on a device
        screen.stage.setStageSize(c.stage);
        const BuiltArt art(c.form, c.scale);
        Fonts fonts(screen.platform->files());
        const NodesScene scene(screen.stage, art, fonts);
        screen.nextPicture();
        CHECK(looksAsBefore(screen.platform->picture(), c.name));
    }
}
