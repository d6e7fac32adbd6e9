#pragma once
#include "controls/control.h"
#include "kit/fade.h"
#include "kit/opened.h"

// The layer of windows, below that of the popups. Each window is shown at once, on top of the others. When one raises CLOSE,
// this layer removes it, after everybody else has heard the event. A notice that says "wait" is a window, too: it must not
// cover the question that brings the player back after a lost link, and is seen again once that question has closed.
class Windows final : public Node {
public:
    template <class T> Opened<T> open(std::unique_ptr<T> window)
    {
        fadeInOver(*stage(), *window);
        T& opened = add(std::move(window));
        opened.on(
            CLOSE, opened.lifetime(), [&opened] { opened.remove(); }, AFTER_OTHERS);
        opened.on(REMOVED_FROM_STAGE, lifetime(), [this] { stage()->dissolve(FADE_OUT); });
        return Opened<T>(opened);
    }
};
