#include "controls/control.h"
#include "display/images.h"
#include "kit/popup_queue.h"
#include "testing/screen.h"
#include <doctest/doctest.h>

namespace {
struct LetteredNode final : Node {
    explicit LetteredNode(char letter)
        : name(letter)
    {
    }
    char name;
};

struct Queue {
    LetteredNode& open(char name) { return *popups.open(Node::make<LetteredNode>(name)); }
    LetteredNode& openNext(char name) { return *popups.openNext(Node::make<LetteredNode>(name)); }
    // The one that is shown, then those that wait: "A:BC".
    std::string names() const
    {
        std::string all;
        if (const auto* shown = popups.shown())
            all += static_cast<const LetteredNode*>(shown)->name;
        all += ':';
        for (const auto& popup : popups.waiting())
            all += static_cast<const LetteredNode&>(*popup).name;
        return all;
    }

    Screen screen;
    PopupQueue& popups = screen.stage.add<PopupQueue>();
};
}

TEST_CASE_FIXTURE(Queue, "kit: popups are shown one at a time, urgent ones next")
{
    for (const char name : {'A', 'B', 'C'})
        open(name);
    openNext('D');
    openNext('E');
    CHECK(names() == "A:EDBC");
    std::string order;
    while (auto* popup = popups.shown()) {
        order += names()[0];
        popup->dispatch(CLOSE);
    }
    CHECK(order == "AEDBC");
    CHECK(popups.isEmpty());
}

TEST_CASE_FIXTURE(Queue, "kit: a popup can leave the queue in any way, and the next one follows")
{
    auto& a = open('A');
    auto& b = open('B');
    auto& c = open('C');
    auto& d = open('D');
    open('E');
    b.dispatch(CLOSE); // it waits: nobody hears it
    CHECK(names() == "A:BCDE");
    const Opened<Node> handle(c);
    handle.close();
    handle.close();
    screen.frames(1); // it is gone for good
    handle.close();
    CHECK_FALSE(handle);
    CHECK(names() == "A:BDE");
    d.remove();
    CHECK(names() == "A:BE");
    // Its owner answers with a popup of his own, which goes ahead of the others.
    b.on(CLOSE, screen.stage.lifetime(), [&] { openNext('F'); });
    a.on(CLOSE, screen.stage.lifetime(), [&] { a.remove(); });
    a.dispatch(CLOSE);
    a.dispatch(CLOSE);
    screen.frames(1);
    CHECK(names() == "B:E");
    b.dispatch(CLOSE);
    CHECK(names() == "F:E");
    popups.shown()->remove();
    screen.frames(1);
    CHECK(names() == "E:");
}

TEST_CASE_FIXTURE(Queue, "kit: popups come and go softly, and between two in a row the screen below is not seen")
{
    constexpr Colour Below = 0xFFFFFF, Popup = 0xFF0000;
    screen.stage.insert(Node::make<Box>(96, 64, Below), 0);
    const auto shown = [this] {
        screen.nextPicture();
        return screen.pixel(10, 10);
    };
    const auto isBetween = [](Colour colour) { return colour != Below && colour != Popup; };
    CHECK(shown() == Below);
    for (const char name : {'A', 'B', 'C'})
        open(name).add<Box>(96, 64, Popup);
    CHECK(isBetween(shown()));
    screen.frames(12);
    CHECK(shown() == Popup);
    popups.shown()->dispatch(CLOSE);
    for (int i = 0; i < 12; ++i)
        CHECK(shown() == Popup);
    popups.shown()->remove();
    CHECK(shown() == Popup);
    CHECK(names() == "C:");
    popups.shown()->dispatch(CLOSE);
    CHECK(isBetween(shown()));
    screen.frames(8);
    CHECK(shown() == Below);
}

TEST_CASE_FIXTURE(Queue, "kit: news waits until its player has read how his hand has ended, and lets only the urgent pass")
{
    auto hold = popups.holdNews();
    open('A').dispatch(CLOSE);
    popups.openNews(Node::make<LetteredNode>('N'));
    open('B');
    CHECK(names() == ":NB");
    openNext('U').dispatch(CLOSE);
    CHECK(names() == ":NB");
    hold.reset();
    CHECK(names() == "N:B");
    hold = popups.holdNews(); // too late for this one
    CHECK(names() == "N:B");
    popups.shown()->dispatch(CLOSE);
    CHECK(names() == "B:");
}

TEST_CASE_FIXTURE(Queue, "kit: popups wait as long as anything holds them, and a hold may outlast the queue")
{
    auto& a = open('A');
    auto first = popups.hold(), second = popups.hold();
    open('B');
    a.dispatch(CLOSE);
    CHECK(names() == ":B");
    CHECK_FALSE(popups.isEmpty());
    first.reset();
    CHECK(names() == ":B");
    second.reset();
    CHECK(names() == "B:");
    first = popups.hold();
    popups.remove();
    screen.frames(1);
}
