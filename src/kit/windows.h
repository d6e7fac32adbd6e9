#pragma once
#include "controls/control.h"
#include "kit/fade.h"
#include "kit/opened.h"

// The layer of screens that are shown at once, the newest on top, below that of the popups. One goes when it raises CLOSE: after
// everybody else has heard that.
class Windows final : public Node {
public:
    template <class T> Opened<T> open(std::unique_ptr<T> window, double delay = 0) // in seconds
    {
        const auto opened = replace(std::move(window));
        fadeIn(*opened, delay);
        return opened;
    }
    // In the place of one that has just gone: nothing dark comes between them.
    template <class T> Opened<T> replace(std::unique_ptr<T> window)
    {
        T& opened = add(std::move(window));
        opened.on(
            CLOSE, opened.lifetime(), [&opened] { opened.remove(); }, AFTER_OTHERS);
        return Opened<T>(opened);
    }
};
