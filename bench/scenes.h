// Scenes for the display tree, and the clock that measures them. All figures are fixed by a seed, so that every run draws the
// same pictures.
#pragma once
#include <time.h>
#include <unistd.h>

#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <string>
#include <vector>

namespace scenes {

constexpr int W = 960, H = 640, ATLAS_SIZE = 512;
constexpr int WARM_UP = 10; // frames that are drawn before the clock starts

struct Region { // in pixels of the atlas
    int x, y, w, h;
};
constexpr Region CARD{0, 32, 180, 250}, PANEL{192, 32, 48, 48}, TILE{256, 32, 64, 64}, DOT{336, 32, 8, 8};
constexpr int SPRITES = 16; // kinds, side by side above the other regions
constexpr Region sprite(int kind)
{
    return {kind * 32, 0, 32, 32};
}

struct Random { // the same numbers on every machine
    uint32_t state = 1;
    float operator()(float low, float high)
    {
        state = state * 1664525u + 1013904223u;
        return low + (high - low) * float(state >> 8) / 16777216.f;
    }
};

inline std::vector<uint32_t> atlasPixels()
{ // RGBA bytes
    std::vector<uint32_t> px(ATLAS_SIZE * ATLAS_SIZE);
    auto fill = [&](Region r, auto colour) {
        for (int y = 0; y < r.h; ++y)
            for (int x = 0; x < r.w; ++x)
                px[(r.y + y) * ATLAS_SIZE + r.x + x] = colour(x, y);
    };
    auto rgba = [](int r, int g, int b, int a) { return uint32_t(r | g << 8 | b << 16 | a << 24); };
    for (int k = 0; k < SPRITES; ++k)
        fill(sprite(k), [&](int x, int y) {
            float inside = 15.f - std::hypot(x - 15.5f, y - 15.5f); // how far inside the disc; its edge is soft
            return rgba(k * 16, 255 - k * 12, x * 8, inside <= 0 ? 0 : inside >= 2 ? 255 : int(inside * 127));
        });
    fill(CARD, [&](int x, int y) { return rgba(250 - x / 2, 250 - y / 2, 220, 255); });
    fill(PANEL,
        [&](int x, int y) { return x < 4 || y < 4 || x > 43 || y > 43 ? rgba(230, 200, 90, 255) : rgba(30, 40, 90, 200); });
    fill(TILE, [&](int x, int y) { return rgba(10, 90 + (x ^ y), 40, 255); });
    fill(DOT, [&](int, int) { return rgba(255, 255, 160, 255); });
    return px;
}

struct Mover { // a sprite or a particle
    float x, y, vx, vy, angle, spin, alpha, fade;
    int kind;
    void step()
    {
        x += vx, y += vy, angle += spin, alpha += fade;
        if (x < 0 || x > W)
            vx = -vx;
        if (y < 0 || y > H)
            vy = -vy;
        if (alpha < .2f || alpha > .98f)
            fade = -fade;
    }
};
inline std::vector<Mover> movers(int count)
{
    Random r;
    std::vector<Mover> all(count);
    for (int i = 0; i < count; ++i) {
        Mover& m = all[i];
        m.x = r(0, W), m.y = r(0, H), m.vx = r(-2, 2), m.vy = r(-2, 2);
        m.angle = r(0, 6.28f), m.spin = r(-.1f, .1f), m.alpha = r(.3f, .9f), m.fade = .01f, m.kind = i % SPRITES;
    }
    return all;
}

// The card table: tiles, 60 nine-slice panels, 5 turning cards, 40 labels (3 change), 200 particles.
constexpr int PANELS = 60, CARDS = 5, LABELS = 40, CHANGING = 3, PARTICLES = 200, FONT_SIZE = 14;
struct Spot {
    float x, y, w, h;
};
inline Spot panelBox(int i)
{ // ten in a row, of different heights
    return {float(i % 10 * 96 + 4), float(i / 10 * 106 + 4), 88.f, float(60 + i % 5 * 8)};
}
inline float cardX(int i)
{
    return 100.f + i * 190;
}
inline Spot labelBox(int i)
{ // eight in a row
    return {float(i % 8 * 120 + 8), float(i / 8 * 120 + 20), 0, 0};
}
inline std::string labelText(int i, int frame)
{
    return "Credits " + std::to_string(10000 + i * 100 + (i < CHANGING ? frame % 9000 : 0));
}

// The tree: 6 levels, 20,000 nodes, parents first; 1,000 leaves are shown, 200 nodes turn per frame.
struct TreeNode {
    int parent;
    float x, y;
    bool leaf, shown;
    int kind; // of a leaf's sprite
};
inline std::vector<TreeNode> tree()
{
    constexpr int Sizes[] = {1, 8, 64, 512, 3072, 16343};
    constexpr float Spreads[] = {0, 0, 80, 40, 20, 12}; // how far a node may lie from its parent
    std::vector<TreeNode> all{{-1, 0, 0, false, true, 0}};
    Random r;
    int above = 0; // index of the first node of the level above
    int shown = 0;
    for (int level = 1; level < 6; ++level) {
        int first = int(all.size());
        for (int i = 0; i < Sizes[level]; ++i) {
            float s = Spreads[level];
            TreeNode n{above + i % Sizes[level - 1], r(-s, s), r(-s, s), level == 5, true, i % 13};
            if (level == 1)
                n.x = 120.f + i % 4 * 240, n.y = 160.f + i / 4 * 320;
            if (n.leaf) // one of sixteen or so, evenly spread
                n.shown = i * 5 % 81 < 5 && shown < 1000, shown += n.shown;
            all.push_back(n);
        }
        above = first;
    }
    return all;
}
template <class Turn> void turnNodes(int frame, Turn turn)
{
    constexpr int Turning = 200, BelowRoot = 19999;
    constexpr int Step = 7919; // a prime, so that all nodes have turned once before one turns again
    for (int k = 0; k < Turning; ++k)
        turn(1 + int((uint64_t(frame) * Turning + k) * Step % BelowRoot));
}

// Arguments: scene (many, table, tree, redraw, wait), count, frames, variant (see table_bench.cpp). "redraw" shows a
// still table at 60 frames per second, "wait" draws it once and then waits for events; both last 3 seconds.
// Prints per frame, in milliseconds: wall time, CPU time of the main thread, CPU time of the process.
struct Measurement {
    std::string scene, variant;
    int count, frames;
    bool still;
    Measurement(int argc, char** argv)
        : scene(argc > 1 ? argv[1] : "many")
        , variant(argc > 4 ? argv[4] : "")
        , count(argc > 2 ? atoi(argv[2]) : 1000)
        , frames(argc > 3 ? atoi(argv[3]) : 100)
        , still(scene == "redraw" || scene == "wait")
    {
    }

    static double now(clockid_t id)
    {
        timespec t;
        clock_gettime(id, &t);
        return t.tv_sec * 1e3 + t.tv_nsec * 1e-6;
    }
    // draw(frame) makes and shows one frame; waitEvent(ms) sleeps until an event or the time is over.
    template <class Draw, class Wait> [[noreturn]] void measure(Draw draw, Wait waitEvent)
    {
        int frame = 0;
        for (int i = 0; i < WARM_UP; ++i)
            draw(still ? 0 : frame++);
        const clockid_t ids[] = {CLOCK_MONOTONIC, CLOCK_THREAD_CPUTIME_ID, CLOCK_PROCESS_CPUTIME_ID};
        double t[3];
        for (int i = 0; i < 3; ++i)
            t[i] = now(ids[i]);
        if (scene == "wait") {
            frames = 1; // the figures are for all 3 seconds
            for (double left; (left = t[0] + 3000 - now(CLOCK_MONOTONIC)) > 1;)
                waitEvent(int(left));
        } else if (scene == "redraw") {
            frames = 180;
            for (int i = 0; i < frames; ++i) {
                draw(0);
                double left = t[0] + (i + 1) * 1000 / 60. - now(CLOCK_MONOTONIC);
                timespec pause{0, long(left * 1e6)};
                if (left > 0)
                    nanosleep(&pause, nullptr);
            }
        } else {
            for (int i = 0; i < frames; ++i)
                draw(frame++);
        }
        for (int i = 0; i < 3; ++i)
            t[i] = (now(ids[i]) - t[i]) / frames;
        printf("%.4f %.4f %.4f\n", t[0], t[1], t[2]);
        fflush(stdout);
        _exit(0); // cleaning up is not measured
    }
};
} // namespace scenes
