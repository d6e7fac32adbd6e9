#pragma once
#include "controls/scroller.h"

enum class BarShows { Always, WhileScrolling };

// Shows how far something is scrolled, and scrolls it by its thumb. Lies on the scroller's right or lower edge. Bar and
// scroller have the same parent: list.add<ScrollBar>(list.scroller(), thumb, BarShows::Always).
class ScrollBar final : public Control {
public:
    ScrollBar(Scroller& scroller, std::unique_ptr<Node> thumb, BarShows shows);

private:
    void build() override;
    void measure() override;
    void onTouch(const TouchEvent& event);
    void fade(float to, double delay);
    void rest();
    float track() const { return m_scroller.viewLength() - m_thumbLength; } // how far the thumb can move

    Scroller& m_scroller;
    std::unique_ptr<Node> m_made; // until it is built in
    Node* m_thumb = nullptr;
    BarShows m_shows;
    float m_shortest = 0; // the length with which the thumb was made
    float m_thumbLength = 0;
    struct Grip {
        int touch;
        float at; // where the finger took the thumb
        float position; // the scroller's at that moment
    };
    std::optional<Grip> m_grip;
    std::optional<Lifetime> m_fade;
};
