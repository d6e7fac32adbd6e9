#pragma once
#include "display/renderer.h"
#include "display/stage.h"
#include "platform/headless/headless.h"

// A stage on the platform for tests: small, so that a test can name its pixels.
struct Screen final : Frames {
    explicit Screen(int width = 96, int height = 64)
        : platform(makeHeadlessPlatform({width, height}))
    {
        platform->setFrames(this);
    }
    ~Screen() override { platform->setFrames(nullptr); }
    bool advance(double seconds) override { return stage.advance(seconds); }
    bool isMoving() const override { return stage.isMoving(); }
    void draw() override { stage.draw(); }

    // Passes one frame and looks at what it shows.
    void frame()
    {
        platform->pass(17);
        m_shown = platform->picture();
    }
    Colour pixel(int x, int y) const
    {
        const auto* rgba = &m_shown.rgba[std::size_t(y * m_shown.width + x) * 4];
        return Colour(rgba[0] << 16 | rgba[1] << 8 | rgba[2]);
    }

    std::unique_ptr<HeadlessPlatform> platform;
    Renderer renderer;
    Stage stage{platform->window(), renderer};

private:
    Screenshot m_shown;
};
