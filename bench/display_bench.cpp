// Draws one of the scenes with the display tree and prints what a frame costs in milliseconds: by the clock, on the main
// thread, in the whole process.
//   display_bench many|table|tree|redraw|wait COUNT FRAMES
// For "redraw" and "wait" see Measurement in scenes.h.
#include "core/loop.h"
#include "display/fonts.h"
#include "display/images.h"
#include "display/label.h"
#include "display/renderer.h"
#include "display/stage.h"
#include "platform/disk_files.h"
#include "platform/sdl_window.h"
#include "scenes.h"
#include "testing/test_clock.h"

namespace {
class BenchAtlas {
public:
    BenchAtlas()
    {
        const auto pixels = scenes::atlasPixels();
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(pixels.data());
        m_sheet = std::make_shared<Sheet>(Bitmap{scenes::ATLAS_SIZE, scenes::ATLAS_SIZE, {bytes, bytes + pixels.size() * 4}});
        for (int kind = 0; kind < scenes::SPRITES; ++kind)
            sprites.push_back(cut(scenes::sprite(kind)));
    }
    TexturePtr cut(scenes::Region r) const { return makeTexture(m_sheet, {float(r.x), float(r.y), float(r.w), float(r.h)}); }

    std::vector<TexturePtr> sprites;

private:
    std::shared_ptr<Sheet> m_sheet;
};

// Adds a picture that turns about its middle.
Image& centred(Node& parent, const TexturePtr& texture)
{
    auto& image = parent.add<Image>(texture);
    image.setPivot({texture->size.width / 2, texture->size.height / 2});
    return image;
}

class Sprites {
public:
    Sprites(Node& parent, int count, const std::vector<TexturePtr>& textures)
        : m_movers(scenes::movers(count))
    {
        for (const auto& mover : m_movers)
            m_images.push_back(&centred(parent, textures[std::size_t(mover.kind) % textures.size()]));
        place();
    }
    void step()
    {
        for (auto& mover : m_movers)
            mover.step();
        place();
    }

private:
    void place()
    {
        for (std::size_t i = 0; i < m_movers.size(); ++i) {
            const auto& mover = m_movers[i];
            m_images[i]->setPosition(mover.x, mover.y);
            m_images[i]->setRotation(mover.angle);
            m_images[i]->setAlpha(mover.alpha);
        }
    }
    std::vector<scenes::Mover> m_movers;
    std::vector<Image*> m_images;
};

class BenchTable {
public:
    BenchTable(Node& stage, const BenchAtlas& atlas, Fonts& fonts)
    {
        stage.add<TiledImage>(atlas.cut(scenes::TILE)).setSize(scenes::W, scenes::H);
        for (int i = 0; i < scenes::PANELS; ++i) {
            const auto box = scenes::panelBox(i);
            auto& panel = stage.add<SlicedImage>(atlas.cut(scenes::PANEL), Insets{16, 16, 16, 16});
            panel.setPosition(box.x, box.y);
            panel.setSize(box.w, box.h);
        }
        for (int i = 0; i < scenes::CARDS; ++i) {
            m_cards.push_back(&centred(stage, atlas.cut(scenes::CARD)));
            m_cards.back()->setPosition(scenes::cardX(i), 320);
        }
        for (int i = 0; i < scenes::LABELS; ++i) {
            TextFormat format;
            format.size = scenes::FONT_SIZE;
            format.colour = 0xFFFFFF;
            m_labels.push_back(&stage.add<Label>(fonts, format, scenes::labelText(i, 0)));
            m_labels.back()->setPosition(scenes::labelBox(i).x, scenes::labelBox(i).y);
        }
        m_particles = std::make_unique<Sprites>(stage, scenes::PARTICLES, std::vector{atlas.cut(scenes::DOT)});
        move(0);
    }
    void move(int frame)
    {
        for (std::size_t i = 0; i < m_cards.size(); ++i)
            m_cards[i]->setRotation(float(frame) * .01f + float(i));
        for (int i = 0; i < scenes::CHANGING; ++i)
            m_labels[std::size_t(i)]->setText(scenes::labelText(i, frame));
        m_particles->step();
    }

private:
    std::vector<Image*> m_cards;
    std::vector<Label*> m_labels;
    std::unique_ptr<Sprites> m_particles;
};

class Tree {
public:
    Tree(Node& stage, const BenchAtlas& atlas)
    {
        for (const auto& node : scenes::tree()) {
            auto& parent = node.parent < 0 ? stage : *m_nodes[std::size_t(node.parent)];
            m_nodes.push_back(node.leaf ? &centred(parent, atlas.sprites[std::size_t(node.kind)]) : &parent.add<Node>());
            m_nodes.back()->setPosition(node.x, node.y);
            m_nodes.back()->setVisible(node.shown);
        }
    }
    void move(int frame)
    {
        scenes::turnNodes(frame, [&](int i) {
            auto& node = *m_nodes[std::size_t(i)];
            node.setRotation(node.rotation() + .05f);
        });
    }

private:
    std::vector<Node*> m_nodes;
};

// Shows each frame anew, as on a phone.
class BenchWindow final : public SdlWindow {
public:
    using SdlWindow::SdlWindow;
    bool keepsPicture() const override { return false; }
};
}

int main(int argc, char** argv)
{
    scenes::Measurement run(argc, argv);
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    if (SDL_Init(SDL_INIT_VIDEO) != 0)
        return 1;
    TestClock clock;
    Loop loop(clock);
    BenchWindow window(loop, {"bench", scenes::W, scenes::H});
    SDL_GL_SetSwapInterval(0); // frames do not wait for the screen
    Renderer renderer;
    Stage stage(window, renderer);

    const BenchAtlas atlas;
    DiskFiles files({GAME_FILES, {}, {}});
    Fonts fonts(files);
    std::unique_ptr<Sprites> sprites;
    std::unique_ptr<BenchTable> table;
    std::unique_ptr<Tree> tree;
    if (run.scene == "many")
        sprites = std::make_unique<Sprites>(stage, run.count, atlas.sprites);
    else if (run.scene == "tree")
        tree = std::make_unique<Tree>(stage, atlas);
    else
        table = std::make_unique<BenchTable>(stage, atlas, fonts);

    run.measure(
        [&](int frame) {
            for (SDL_Event event; SDL_PollEvent(&event);)
                window.handle(event);
            if (sprites)
                sprites->step();
            if (table && !run.still)
                table->move(frame);
            if (tree)
                tree->move(frame);
            if (stage.advance(1 / 60.) || run.scene == "redraw") {
                stage.draw();
                window.swap();
            }
        },
        [](int milliseconds) { SDL_WaitEventTimeout(nullptr, milliseconds); });
}
