#pragma once
#include "display/renderer.h"
#include "display/stage.h"
#include "platform/headless/headless.h"

// A stage on the platform for tests, and what a thumb does on it. The stage is small unless a test asks for more, so that a
// test can name single pixels.
struct Screen : Frames {
    explicit Screen(int width = 96, int height = 64, std::vector<std::string> arguments = {})
        : platform(makeHeadlessPlatform({.width = width, .height = height, .arguments = std::move(arguments)}))
    {
        platform->setFrames(this);
    }
    ~Screen() override { platform->setFrames(nullptr); }
    bool advance(double seconds) override { return stage.advance(seconds); }
    bool isMoving() const override { return stage.isMoving(); }
    void draw() override { stage.draw(); }

    void frames(int count) { platform->pass(count * 1000 / 60); } // 60 a second; the last one may be a bit shorter
    // Passes one frame, and keeps its picture for pixel().
    void nextPicture()
    {
        frames(1);
        m_shown = platform->picture();
    }
    Colour pixel(int x, int y) const
    {
        const auto* rgba = &m_shown.rgba[std::size_t(y * m_shown.width + x) * 4];
        return Colour(rgba[0] << 16 | rgba[1] << 8 | rgba[2]);
    }

    void back() // once the person can have seen what lies there
    {
        platform->pass(400);
        platform->back();
    }
    // Moves the finger evenly, frame by frame, and leaves it down.
    void drag(Point from, Point to, int steps, int pointer = 0)
    {
        platform->press(from, pointer);
        for (int i = 1; i <= steps; ++i) {
            const float part = float(i) / float(steps);
            platform->moveTo({from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part}, pointer);
            frames(1);
        }
    }
    void flick(Point from, Point to, int steps)
    {
        drag(from, to, steps);
        platform->release(to);
    }

    std::unique_ptr<HeadlessPlatform> platform;
    Renderer renderer;
    Stage stage{platform->window(), renderer};

private:
    Screenshot m_shown;
};
