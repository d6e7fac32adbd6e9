#pragma once
#include "controls/control.h"
#include "kit/fade.h"
#include "kit/opened.h"

// The layer of screens that are shown at once, the newest on top, below that of the popups. One goes when it raises CLOSE: after
// everybody else has heard that.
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
