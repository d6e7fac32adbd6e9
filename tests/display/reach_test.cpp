#include "display/images.h"
#include "testing/screen.h"
#include <doctest/doctest.h>
#include <random>
#include <string>

namespace {
constexpr int MOMENT = 300; // ms in which nobody reacts to a new picture

// Layers with one letter each, which is written down when the player reaches them.
struct LayeredScreen : Screen {
    Box& open(char name, const Rectangle& place)
    {
        auto& layer = stage.add<Box>(place.width, place.height, 0u);
        layer.setPosition(place.x, place.y);
        layer.on(BACK, layer.lifetime(), [this, name] { heard += name; });
        layer.on(TOUCH, layer.lifetime(), [this, name](const TouchEvent& event) {
            if (event.find(TouchPhase::Ended))
                heard += name;
        });
        return layer;
    }
    std::string hear() { return std::exchange(heard, {}); }
    std::string tap(Point place)
    {
        platform->press(place, 1);
        platform->release(place, 1);
        return hear();
    }
    std::string back()
    {
        platform->back();
        return hear();
    }
    bool takesKey(const Node& node) { return stage.takesKey(node, KeyCode::SPACE); }

    std::string heard;
};
}

TEST_CASE_FIXTURE(
    LayeredScreen, "display: where a layer opens, or closes by itself, no press counts before anybody can have seen it")
{
    auto& game = open('g', {0, 0, 96, 64});
    platform->pass(MOMENT + 50);
    auto& popup = open('p', {0, 0, 60, 64});
    for (int i = 0; i < 2; ++i) { // before the next frame, and after it
        CHECK(tap({10, 10}).empty());
        CHECK(tap({90, 10}) == "g"); // beside it, nothing is new
        CHECK(back().empty());
        CHECK_FALSE(takesKey(popup));
        platform->pass(100);
    }
    platform->pass(MOMENT);
    CHECK_FALSE(stage.isMoving());
    CHECK(takesKey(popup));
    CHECK_FALSE(takesKey(game));
    CHECK(back() == "p");
    platform->pass(MOMENT + 50);

    popup.remove();
    CHECK(tap({10, 10}).empty());
    CHECK(back().empty());
    platform->pass(MOMENT + 50);
    CHECK(tap({10, 10}) == "g");
    CHECK(back() == "g");
}

TEST_CASE_FIXTURE(LayeredScreen, "display: while a new layer is made and drawn, however long that takes, nobody can have seen it")
{
    open('g', {0, 0, 96, 64});
    stage.advance(1.0 / 60); // the length of the frame before
    stage.advance(0.4);
    CHECK(tap({10, 10}).empty());
    platform->pass(MOMENT);
    CHECK(tap({10, 10}) == "g");
}

TEST_CASE_FIXTURE(LayeredScreen, "display: who closes a layer himself goes on at once, but not with the second press of two")
{
    auto& game = open('g', {0, 0, 96, 64});
    const auto openPopup = [this]() -> Node& {
        platform->pass(MOMENT + 50);
        auto& popup = open('p', {0, 0, 96, 64});
        popup.on(BACK, popup.lifetime(), [&] { popup.remove(); });
        popup.on(TOUCH, popup.lifetime(), [&](const TouchEvent& event) {
            if (event.find(TouchPhase::Ended))
                popup.remove();
        });
        platform->pass(MOMENT + 50);
        return popup;
    };
    openPopup();
    CHECK(tap({10, 10}) == "p");
    CHECK(tap({12, 12}).empty()); // so near to the first that it is the second of a double tap
    CHECK(tap({90, 60}) == "g");
    openPopup();
    CHECK(back() == "p");
    CHECK(back().empty());
    CHECK(takesKey(game));
    CHECK(tap({10, 10}) == "g");
    for (int i = 0; i < 3; ++i)
        CHECK(tap({10, 10}) == "g"); // quickly
}

TEST_CASE_FIXTURE(LayeredScreen, "display: what begins to do something else takes no press before anybody can have seen that")
{
    open('g', {0, 0, 96, 64});
    auto& button = open('b', {0, 0, 50, 64});
    platform->pass(MOMENT + 50);
    platform->press({10, 10}, 1);
    stage.ignorePresses(button);
    // A second thing that changes does not make the stage forget the first.
    stage.ignorePresses(stage.insert(Node::make<Box>(1.f, 1.f, 0u), 0));
    platform->release({10, 10}, 1);
    for (int i = 0; i < 3; ++i) {
        CHECK(tap({10, 10}).empty());
        CHECK_FALSE(takesKey(button));
        CHECK(tap({90, 10}) == "g");
        platform->pass(80);
    }
    platform->pass(100);
    CHECK(tap({10, 10}) == "b");
    CHECK(takesKey(button));
    stage.ignorePresses(button);
    button.remove();
    CHECK(tap({90, 10}) == "g");
}

// Fingers, Back and keys come at random moments, while layers open and close.
TEST_CASE_FIXTURE(LayeredScreen, "display: nothing is ever reached that a finger could not reach, or that nobody can have seen")
{
    constexpr int Shortest = MOMENT - 50; // since the moment begins between two frames
    struct Layer {
        Box* node;
        Rectangle place;
        std::int64_t since; // when it has opened or gone
    };
    std::mt19937 random(7);
    const auto any = [&](int count) { return int(random() % unsigned(count)); };
    std::vector<Layer> layers, gone; // gone: by themselves
    const auto now = [this] { return platform->loop().clock().now(); };
    const auto push = [&] {
        const Rectangle place{float(any(40)), float(any(30)), float(20 + any(36)), float(14 + any(20))};
        layers.push_back({&open(char('a' + layers.size()), layers.empty() ? Rectangle{0, 0, 96, 64} : place), place, now()});
    };
    push();
    int reached = 0;
    std::int64_t pressed = -MOMENT; // when he has pressed something in the topmost layer
    for (int step = 0; step < 20'000; ++step) {
        CAPTURE(step);
        const auto isSeen = [&](const Layer& layer) { return now() - layer.since >= Shortest; };
        switch (any(6)) {
        case 0:
            if (layers.size() < 5) {
                push();
                pressed = -MOMENT;
            }
            break;
        case 1:
            if (layers.size() > 1) {
                const bool wasSeen = now() > layers.back().since, closesByItself = now() - pressed > MOMENT + 50;
                if (wasSeen && closesByItself)
                    gone.push_back({nullptr, layers.back().place, now()});
                layers.back().node->remove();
                layers.pop_back();
            }
            break;
        case 2:
            platform->pass(any(500));
            break;
        case 3: {
            const Point place{float(any(96)), float(any(64))};
            const auto heard = tap(place);
            if (heard.empty())
                break;
            ++reached;
            const auto& layer = layers[std::size_t(heard[0] - 'a')];
            CHECK(stage.hit(place) == layer.node);
            CHECK(isSeen(layer));
            CHECK(std::none_of(
                gone.begin(), gone.end(), [&](const Layer& before) { return before.place.contains(place) && !isSeen(before); }));
            if (&layer == &layers.back())
                pressed = now();
            break;
        }
        default: {
            const bool isBack = any(2) == 0;
            const int key = any(2) == 0 ? KeyCode::SPACE : KeyCode::MENU;
            const auto& layer = layers[std::size_t(any(int(layers.size())))];
            const bool isHeard = isBack ? !back().empty() : stage.takesKey(*layer.node, key);
            if (!isHeard)
                break;
            ++reached;
            CHECK((isBack || &layer == &layers.back()));
            CHECK(isSeen(layers.back()));
            CHECK(std::all_of(gone.begin(), gone.end(), isSeen));
            pressed = now();
        }
        }
    }
    CHECK(reached > 1000);
}
